using System.Diagnostics;
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>
/// A plane that interface objects are drawn on, through a camera at a distance, or straight onto the screen when it has none.
/// 3D objects stand between canvases by depth. Inside another canvas it only lifts what is below it over the rest, by its order.
/// </summary>
[Tag("canvas"), Requires(typeof(UiRect))]
public sealed class Canvas : Component, IDrawn
{
    public static readonly Vector2 Reference = new(640, 1136);

    private Camera? camera;
    private float planeDistance = 100;
    private int order;
    private int width, height;
    private readonly Painter painter = new();

    public Camera? Camera
    {
        get => camera;
        set => Set(ref camera, value);
    }

    public float PlaneDistance
    {
        get => planeDistance;
        set => Set(ref planeDistance, value);
    }

    /// <summary>Higher is in front.</summary>
    public int Order
    {
        get => order;
        set => Set(ref order, value);
    }

    /// <summary>It is only shown in windows that are wider than tall, and is looked at in those.</summary>
    public bool IsWide { get; set; }

    /// <summary>Pixels of the screen to one unit of the reference: as many as keep the whole reference in view.</summary>
    [Hidden] public float Scale => Math.Min(PixelWidth / Reference.X, PixelHeight / Reference.Y);

    /// <summary>In units; at least the reference.</summary>
    [Hidden] public Vector2 Size => new Vector2(PixelWidth, PixelHeight) / Scale;

    /// <summary>From places counted from its middle to pixels.</summary>
    internal Matrix4x4 PoseOnScreen
    {
        get
        {
            if (IsNested)
                return Rect.PoseIn(Rect.Above!.PoseOnScreen);
            Matrix4x4 pose = Matrix4x4.CreateScale(Scale);
            pose.Translation = new Vector3(PixelWidth / 2f, PixelHeight / 2f, 0);
            return pose;
        }
    }

    internal bool IsNested => Object.Rect!.Above is not null;
    internal UiRect Rect => Object.Rect!;

    private int PixelWidth => camera && camera.Target is { } target ? target.Width : Screen.Width;
    private int PixelHeight => camera && camera.Target is { } target ? target.Height : Screen.Height;

    /// <summary>A screen point in pixels as a local position of this canvas, whose middle is 0,0.</summary>
    public Vector2 FromScreen(Vector2 pixels) => (pixels - new Vector2(PixelWidth, PixelHeight) / 2) / Scale;

    /// <summary>Where a camera, the main one unless told otherwise, sees a point of the world, as a local position of this canvas.</summary>
    public Vector2 FromWorld(Vector3 point, Camera? seenBy = null)
    {
        Camera? eye = seenBy ? seenBy : Camera.Main;
        if (!eye)
            return default;
        Vector3 pixels = eye.WorldToScreen(point);
        return FromScreen(new Vector2(pixels.X, pixels.Y));
    }

    internal override void OnAttached() => Object.GetOrAddRect().Canvas = this;

    protected internal override void OnEnabled()
    {
        UiLayout.Of(Object.World).Add(this);
        Object.World.Shared<DrawList>().Add(this);
        Follow();
    }

    protected internal override void OnDisabled()
    {
        UiLayout.Of(Object.World).Remove(this);
        Object.World.Shared<DrawList>().Remove(this);
    }

    protected internal override void OnDestroyed()
    {
        Rect.Canvas = null;
        Rect.MarkStale();
    }

    DrawStage IDrawn.Stage => camera ? DrawStage.SeeThrough : DrawStage.Screen;
    int IDrawn.Layer => Object.Layer;
    float IDrawn.DistanceFrom(View view) => planeDistance;

    void IDrawn.Draw(View view)
    {
        if (IsNested || camera && view.Camera != camera)
            return;
        long begun = Stopwatch.GetTimestamp();
        Atlas.Shared.Prepare(Scale);
        painter.Paint(this, PixelWidth, PixelHeight);
        UiPass.Draw(view, painter.Mesh, camera ? PlaneIn(view) : view.Project);
        DrawCounts.Interface += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }

    /// <summary>
    /// From pixels to the picture, where the plane fills it exactly. Worked out without the canvas's place in the world, which may lie so
    /// far out that rounding would blur the letters.
    /// </summary>
    private Matrix4x4 PlaneIn(View view)
    {
        float near = camera!.Near, far = camera.Far, away = planeDistance, pixel = away / (view.Zoom * PixelHeight);
        float a = (far + near) / (far - near), b = -2 * far * near / (far - near);
        return new Matrix4x4(
            2 * away / PixelWidth, 0, 0, 0,
            0, 2 * away / PixelHeight, 0, 0,
            0, 0, a * pixel, pixel,
            -away, -away, a * away + b, away);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (Object is null || !IsRunning)
            return;
        UiLayout.Of(Object.World).Sort(this);
        Follow();
    }

    /// <summary>Stands where its camera looks, as large as the picture there, so that places of interface objects are places in the world.</summary>
    internal void Follow()
    {
        if (IsNested)
            return;
        if (width != PixelWidth || height != PixelHeight)
        {
            (width, height) = (PixelWidth, PixelHeight);
            Rect.MarkStale();
        }
        if (camera)
        {
            float unit = 2 * planeDistance * MathF.Tan(camera.FieldOfView * Angles.ToRadians / 2) / Size.Y;
            Vector3 at = camera.Object.ToWorld(Vector3.UnitZ * planeDistance);
            if (Object.Position == at && Object.Rotation == camera.Object.Rotation && Object.LossyScale.X == unit)
                return;
            Object.SetPose(at, camera.Object.Rotation);
            Object.LossyScale = new Vector3(unit);
        }
        else
        {
            Object.SetPose(new Vector3(width / 2f, height / 2f, 0), Quaternion.Identity);
            Object.LossyScale = new Vector3(Scale);
        }
    }
}
