using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

public enum ClearMode : byte { Sky, Color, DepthOnly, Nothing }

/// <summary>Sees the world along its object's forward axis. Several draw over each other by depth.</summary>
[Tag("camera")]
public sealed class Camera : Component
{
    private float depth;

    /// <summary>Lower ones draw first.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (Object is not null && IsRunning)
                Object.World.Shared<DrawList>().Sort();
        }
    }

    public int Mask { get; set; } = Layers.Everything;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 3000;
    public ClearMode Clear { get; set; } = ClearMode.Sky;
    public Color Background { get; set; } = Color.Black;

    /// <summary>Draws here instead of onto the screen.</summary>
    [Hidden] public RenderTarget? Target { get; set; }

    /// <summary>Plants that stand nearer are left out for an eye that goes about, or one would hide what it shows.</summary>
    [Hidden] public float ClearTo { get; set; } = LeastClear;
    public const float LeastClear = 13;

    /// <summary>Shows warmth: what lives glows, the rest is dim. The effect "thermal" gives it its colours.</summary>
    public bool Thermal { get; set; }

    /// <summary>Half the height of what is seen, in units, for a view without perspective; 0 for one with.</summary>
    public float FlatSize { get; set; }

    /// <summary>What it sees is there to be looked at: it stands in this light instead of the field's, with smooth edges on every machine.</summary>
    [Hidden] public Daylight? Showroom { get; set; }

    public event Action<Camera>? BeforeDraw, AfterDraw;

    internal List<ScreenEffect> Effects { get; } = [];
    internal Past Past;

    /// <summary>The one on the active object tagged "MainCamera".</summary>
    public static Camera? Main => World.Current.Scenes.FindTagged("MainCamera") is { } found ? found.Get<Camera>() : null;

    [Hidden] public float Aspect => Width / (float)Height;

    private int Width => Target?.Width ?? Screen.Width;
    private int Height => Target?.Height ?? Screen.Height;

    protected internal override void OnEnabled() => Object.World.Shared<DrawList>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<DrawList>().Remove(this);

    /// <summary>0 to 1 from the bottom left; z is the distance along the view, negative behind.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        Vector3 local = Vector3.Transform(point - Object.Position, Quaternion.Inverse(Object.Rotation));
        float half = HalfHeightAt(local.Z);
        return half == 0 ? new Vector3(0.5f, 0.5f, 0) : new Vector3(0.5f + local.X / (2 * half * Aspect), 0.5f + local.Y / (2 * half), local.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        float half = HalfHeightAt(point.Z);
        return Object.Position + Vector3.Transform(new Vector3((point.X - 0.5f) * 2 * half * Aspect, (point.Y - 0.5f) * 2 * half, point.Z), Object.Rotation);
    }

    private float HalfHeightAt(float distance) => FlatSize > 0 ? FlatSize : MathF.Tan(FieldOfView * Angles.ToRadians / 2) * distance;

    /// <summary>Pixels from the bottom left.</summary>
    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(Width, Height, 1);
    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(Width, Height, 1));

    public (Vector3 Origin, Vector3 Direction) RayThrough(Vector2 pixels) =>
        FlatSize > 0
            ? (ScreenToWorld(new Vector3(pixels, 0)), Object.Forward)
            : (Object.Position, Vector3.Normalize(ScreenToWorld(new Vector3(pixels, 1)) - Object.Position));

    /// <summary>Somebody waits for the picture as this camera alone sees it.</summary>
    internal bool IsAwaited => AfterDraw is not null;

    /// <summary>What it has drawn, for hooks after drawing; none where it drew onto the screen or into its target.</summary>
    internal RenderTarget? Picture { get; set; }

    internal void Drawing() => BeforeDraw?.Invoke(this);
    internal void Drawn()
    {
        AfterDraw?.Invoke(this);
        Picture = null;
    }
}
