using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering.Fields.Drawing;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>
/// Small things that fill the air before the eye: snow, leaves, fireflies. The graphics card moves them, so that many cost little. Lower
/// classes show fewer of them, the lowest none.
/// </summary>
[Tag("specks")]
public sealed class Specks : Component, IDrawn, IDrifts
{
    private const int Most = 4000;

    /// <summary>Seconds in which they take on another wind, about.</summary>
    private const float Inertia = 1.5f;

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private readonly record struct Point(Vector3 Place, Vector2 Uv);

    private static readonly PointPart[] Form = [new(0, 3, PointPart.Float, 0), new(1, 2, PointPart.Float, 12)];

    private PatchBuffer? points;
    private int madeFor;
    private Vector3 travelled;
    private float wind, wanted;

    /// <summary>In the whole room; the eye sees about an eighth of them.</summary>
    public int Count { get; set; } = 1000;

    /// <summary>The room that they fill, and how high its middle lies above the eye.</summary>
    public Vector3 Room { get; set; } = new(60, 50, 60);
    public float Lift { get; set; }

    /// <summary>Units a second downwards, and units that each strays to the sides.</summary>
    public float Fall { get; set; }
    public float Sway { get; set; }

    /// <summary>Half their size, in units.</summary>
    public float Size { get; set; } = 0.05f;

    /// <summary>Each picks a colour between the two. Their alpha is the first one's.</summary>
    public Color Color { get; set; } = Color.White;
    public Color Or { get; set; } = Color.White;

    /// <summary>0 covers what is behind, 1 only adds light.</summary>
    public float Glow { get; set; }

    /// <summary>How quickly they come and go; 0 stays.</summary>
    public float Blink { get; set; }

    /// <summary>Pointed, and tumbling.</summary>
    public bool Leaves { get; set; }

    /// <summary>Units that each is drawn out along its way, as rain is.</summary>
    public float Length { get; set; }

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;
    int IDrawn.Order => 100;

    public void Drift(float speed) => wanted = speed;

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);

    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    protected internal override void LateTick()
    {
        wind += (wanted - wind) * Math.Min(1, Time.Delta / Inertia);
        travelled += new Vector3(wind, -Fall, 0) * Time.Delta;
    }

    /// <summary>Draws one that nobody sees: the air fills only when the hunt begins.</summary>
    internal static void Rehearse(View view)
    {
        Specks one = new() { Count = 1, Color = Color.Clear };
        ((IDrawn)one).Draw(view);
        one.OnDestroyed();
    }

    void IDrawn.Draw(View view)
    {
        float share = Quality.Class switch { QualityClass.Low => 0, QualityClass.MiddleLow => 0.5f, QualityClass.MiddleHigh => 0.75f, _ => 1 };
        if (share == 0 || view.Thermal || view.Camera?.Clear != ClearMode.Sky)
            return;
        if (points is null || madeFor != GraphicsCard.Generation)
            (points, madeFor) = (Strew(), GraphicsCard.Generation);
        // Through a lens one looks past those nearby, to others further out.
        float away = Math.Max(1, 1 / view.Nearness);
        Vector3 room = Room * away, middle = view.Eye + view.Forward * (room.Z * 0.45f) + new Vector3(0, Lift * away, 0);
        Vector3 way = new(wind, -Fall, 0);
        ShaderProgram program = ShaderProgram.Get("specks").Use(view);
        ShaderProgram.Set(program.Locate("specks"),
        [
            new Vector4(room, Size * view.Zoom * 2), new Vector4(middle, Color.A), new Vector4(travelled, Sway),
            new Vector4(Color.R, Color.G, Color.B, Glow), new Vector4(Or.R, Or.G, Or.B, Blink),
            new Vector4(Leaves ? 1 : 0, view.Height / (float)view.Width, 1 / away, 0), new Vector4(way.LengthSquared() > 0 ? Vector3.Normalize(way) * Length : default, 0),
        ]);
        points.Draw(share);
    }

    private PatchBuffer Strew()
    {
        Point[] all = new Point[Math.Clamp(Count, 1, Most) * 4];
        Random chance = new(9);
        for (int i = 0; i < all.Length; i += 4)
        {
            Vector3 place = new(chance.NextSingle(), chance.NextSingle(), chance.NextSingle());
            for (int k = 0; k < 4; k++)
                all[i + k] = new Point(place, new Vector2(k is 1 or 2 ? 1 : 0, k > 1 ? 1 : 0));
        }
        return new PatchBuffer(MemoryMarshal.AsBytes(all.AsSpan()), 20, Form, MemoryMarshal.AsBytes(QuadBatch.Indices(all.Length / 4).AsSpan()));
    }

    protected internal override void OnDestroyed()
    {
        if (madeFor == GraphicsCard.Generation && Raylib_cs.Raylib.IsWindowReady())
            points?.Unload();
    }
}
