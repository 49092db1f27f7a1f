using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>The trail of a moving object, such as an arrow's: a band that grows thin and fades behind it.</summary>
public sealed class Ribbon : Component, IDrawn
{
    private const int Most = 64;

    /// <summary>Of the picture's height, at its widest: whoever shoots looks along it from its beginning.</summary>
    private const float Widest = 0.03f;
    private readonly (Vector3 Place, float Time)[] points = new (Vector3, float)[Most];
    private int count, first;

    /// <summary>Seconds until a part of the trail is gone.</summary>
    public float Life { get; set; } = 0.4f;
    public float Width { get; set; } = 0.4f;

    /// <summary>The width at its end, in widths at its head.</summary>
    public float Taper { get; set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour at its end.</summary>
    public Color? End { get; set; }
    public float Glow { get; set; }

    /// <summary>Off lets what is there fade.</summary>
    public bool Grows { get; set; } = true;

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;
    float IDrawn.DistanceFrom(View view) => Vector3.Distance(Object.Position, view.Eye);

    /// <summary>Forgets the way so far, before a jump to another place.</summary>
    public void Clear() => count = 0;

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);

    protected internal override void OnDisabled()
    {
        Object.World.Shared<DrawList>().Remove(this);
        Clear();
    }

    protected internal override void LateTick()
    {
        while (count > 0 && Time.Now - points[first].Time > Life)
        {
            first = (first + 1) % Most;
            count--;
        }
        if (!Grows)
            return;
        Vector3 place = Object.Position;
        if (count > 0 && Vector3.DistanceSquared(points[(first + count - 1) % Most].Place, place) < 1e-4f)
            return;
        if (count == Most)
        {
            first = (first + 1) % Most;
            count--;
        }
        points[(first + count++) % Most] = (place, Time.Now);
    }

    void IDrawn.Draw(View view)
    {
        if (count < 2)
            return;
        SpriteBatch batch = SpriteBatch.Begin(view);
        Color head = batch.Lit(Color, Glow), end = End is { } other ? batch.Lit(other, Glow) : head.WithAlpha(0);
        for (int i = 1; i < count; i++)
        {
            var (from, since) = points[(first + i - 1) % Most];
            var (to, until) = points[(first + i) % Most];
            float a = Math.Clamp(1 - (Time.Now - since) / Life, 0, 1), b = Math.Clamp(1 - (Time.Now - until) / Life, 0, 1);
            batch.AddBand(from, to, WidthAt(from, a), WidthAt(to, b), Color.Lerp(end, head, a), Color.Lerp(end, head, b), Glow);
        }
        batch.End();

        float WidthAt(Vector3 place, float left) => Math.Min(Width * float.Lerp(Taper, 1, left), Widest * Vector3.Distance(place, view.Eye) / view.Zoom);
    }
}
