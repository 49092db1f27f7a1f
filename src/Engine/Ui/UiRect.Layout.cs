using System.Numerics;

namespace Windage.Engine.Ui;

public sealed partial class UiRect
{
    private Vector2 size, origin, natural;
    private float naturalFor;
    private int naturalPass = -1;

    /// <summary>Something below has to be placed again. Whoever stands above a stale one is stale too.</summary>
    private bool stale = true;

    // What the object has besides, so that layout, drawing and touches need not search for it.
    internal Graphic? Graphic { get; set; }
    internal Control? Control { get; set; }
    internal UiGroup? Group { get; set; }
    internal Mask? Mask { get; set; }
    internal Flow? Flow { get; set; }
    internal Canvas? Canvas { get; set; }

    internal UiRect? Above => Object.Parent is { } parent ? parent.Rect : null;

    /// <summary>As laid out; what changed since the last frame is laid out first.</summary>
    [Scene.Hidden]
    public Vector2 Size
    {
        get
        {
            Settle();
            return size;
        }
    }

    /// <summary>The canvas it is drawn on; none while it stands below no canvas.</summary>
    [Scene.Hidden]
    public Canvas? OnCanvas
    {
        get
        {
            for (UiRect? at = this; at is not null; at = at.Above)
                if (at.Canvas is { IsNested: false } canvas)
                    return canvas;
            return null;
        }
    }

    /// <summary>The rectangle's middle on the screen, in pixels from the bottom left.</summary>
    [Scene.Hidden] public Vector2 ScreenPoint => ToScreen(Size * (new Vector2(0.5f) - pivot));

    /// <summary>A place in this rectangle, counted from its pivot, on the screen.</summary>
    public Vector2 ToScreen(Vector2 local)
    {
        Settle();
        return Vector2.Transform(local, Flat(PoseOnScreen));
    }

    /// <summary>A point of the screen, in pixels, as a place counted from this rectangle's pivot.</summary>
    public Vector2 FromScreen(Vector2 pixels)
    {
        Settle();
        return Matrix3x2.Invert(Flat(PoseOnScreen), out Matrix3x2 inverse) ? Vector2.Transform(pixels, inverse) : default;
    }

    /// <summary>Whether a screen point, in pixels, lies inside.</summary>
    public bool Contains(Vector2 pixels)
    {
        Settle();
        return Holds(PoseOnScreen, pixels);
    }

    internal override void OnAttached()
    {
        Object.Rect = this;
        anchored = new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);
        Above?.MarkStale();
    }

    protected internal override void OnEnabled()
    {
        if (Above is { } above)
        {
            above.Flow?.Changed();
            return;
        }
        stale = true;
        UiLayout.Of(Object.World).Need(this);
    }

    protected internal override void OnDisabled()
    {
        if (Above is { } above)
            above.Flow?.Changed();
    }

    protected internal override void OnChildrenChanged() => MarkStale();

    /// <summary>Game code moved the object itself; the anchored offset follows.</summary>
    internal void PositionWasSet()
    {
        if (Canvas is { IsNested: false })
            return;
        Vector3 wanted = Object.LocalPosition;
        Settle();
        anchored = new Vector2(wanted.X, wanted.Y) - origin;
        Object.PlaceByLayout(wanted);
    }

    /// <summary>The parent has to place this one again.</summary>
    internal void Replace() => (Above ?? this).MarkStale();

    /// <summary>The children have to be placed again.</summary>
    internal void MarkStale()
    {
        UiRect top = this;
        for (UiRect? at = this; at is not null; at = at.Above)
        {
            if (at.stale)
                return;
            at.stale = true;
            top = at;
        }
        UiLayout.Of(Object.World).Need(top);
    }

    /// <summary>Lays out its tree if anything in it has changed.</summary>
    internal void Settle()
    {
        UiRect top = this;
        while (top.Above is { } above)
            top = above;
        if (top.stale)
            top.ArrangeRoot();
    }

    /// <summary>Lays out a tree that stands below no other rectangle.</summary>
    private void ArrangeRoot()
    {
        UiLayout.Of(Object.World).Pass++;
        Vector2 wanted = Canvas is { } canvas ? canvas.Size : Wanted(float.NaN);
        if (wanted != size)
            size = wanted;
        Arrange();
    }

    private void Arrange()
    {
        stale = false;
        if (Flow is { Enabled: true })
        {
            Flow.Arrange(this, size);
            return;
        }
        for (int i = 0; i < Object.ChildCount; i++)
        {
            if (Object.Child(i).Rect is not { } child)
                continue;
            Vector2 low = child.anchorMin * size, span = (child.anchorMax - child.anchorMin) * size;
            float wide = span.X + child.Wanted(float.NaN).X;
            Vector2 own = new(wide, span.Y + child.Wanted(wide).Y);
            child.Put(own, low + span * child.pivot - pivot * size);
        }
    }

    /// <summary>Gives it its size and the place of its pivot, within the parent's, for an offset of zero.</summary>
    internal void Put(Vector2 newSize, Vector2 newOrigin)
    {
        if (newSize != size)
        {
            size = newSize;
            stale = true;
            Graphic?.SizeChanged();
        }
        origin = newOrigin;
        Object.PlaceByLayout(new Vector3(origin + anchored, Object.LocalPosition.Z));
        if (stale)
            Arrange();
    }

    /// <summary>Its own size where it has one, else its content's at that width.</summary>
    internal Vector2 Wanted(float width)
    {
        if (!float.IsNaN(sizeDelta.X) && !float.IsNaN(sizeDelta.Y))
            return sizeDelta;
        if (float.IsNaN(width) && anchorMin.X == anchorMax.X)
            width = sizeDelta.X;
        int pass = UiLayout.Of(Object.World).Pass;
        if (naturalPass != pass || !naturalFor.Equals(width))
        {
            natural = Flow is { Enabled: true } ? Flow.Measure(this) : Graphic?.Measure(width) ?? Vector2.Zero;
            (naturalPass, naturalFor) = (pass, width);
        }
        return new Vector2(float.IsNaN(sizeDelta.X) ? natural.X : sizeDelta.X, float.IsNaN(sizeDelta.Y) ? natural.Y : sizeDelta.Y);
    }

    internal bool StretchesX => anchorMax.X > anchorMin.X;
    internal bool StretchesY => anchorMax.Y > anchorMin.Y;

    /// <summary>From places counted from its pivot to pixels of the screen.</summary>
    internal Matrix4x4 PoseOnScreen => Canvas is { IsNested: false } ? Canvas.PoseOnScreen : PoseIn(Above is { } above ? above.PoseOnScreen : Matrix4x4.Identity);

    /// <summary>Its own pose on top of its parent's.</summary>
    internal Matrix4x4 PoseIn(in Matrix4x4 parent, Vector2 shift = default)
    {
        Quaternion turn = Object.LocalRotation;
        Vector3 scale = Object.LocalScale, at = Object.LocalPosition + new Vector3(shift, 0);
        Matrix4x4 pose = turn.IsIdentity ? parent : Matrix4x4.CreateFromQuaternion(turn) * parent;
        if (scale != Vector3.One)
            (pose.X, pose.Y, pose.Z) = (pose.X * scale.X, pose.Y * scale.Y, pose.Z * scale.Z);
        pose.W = parent.X * at.X + parent.Y * at.Y + parent.Z * at.Z + parent.W;
        return pose;
    }

    /// <summary>Whether a point of the screen lies inside, for a known pose.</summary>
    internal bool Holds(in Matrix4x4 pose, Vector2 pixels)
    {
        if (!Matrix3x2.Invert(Flat(pose), out Matrix3x2 inverse))
            return false;
        Vector2 place = Vector2.Transform(pixels, inverse), at = place + pivot * size;
        return at.X >= 0 && at.Y >= 0 && at.X <= size.X && at.Y <= size.Y && HitTest?.Invoke(place) != false;
    }

    private static Matrix3x2 Flat(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
}
