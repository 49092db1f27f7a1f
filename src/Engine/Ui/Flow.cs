using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

[Flags]
public enum Sides : byte { Centre = 0, Left = 1, Right = 2, Top = 4, Bottom = 8 }

/// <summary>Lays its active children out one after the other; each one's own anchored position is added to its place.</summary>
[Requires(typeof(UiRect))]
public abstract class Flow : Component
{
    private float gap;
    private Vector4 pad;
    private Sides align;

    public float Gap
    {
        get => gap;
        set => Set(ref gap, value);
    }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Pad
    {
        get => pad;
        set => Set(ref pad, value);
    }

    /// <summary>Where the children stand in the free room, as in "top left".</summary>
    public Sides Align
    {
        get => align;
        set => Set(ref align, value);
    }

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    internal void Changed()
    {
        if (Object is not { Rect: { } rect })
            return;
        rect.Replace();
        rect.MarkStale();
    }

    internal override void OnAttached() => Object.GetOrAddRect().Flow = this;

    internal abstract Vector2 Measure(UiRect rect);
    internal abstract void Arrange(UiRect rect, Vector2 size);

    /// <summary>The next active child from there on, or the end.</summary>
    private protected static int Next(UiRect rect, int from)
    {
        while (from < rect.Object.ChildCount && !(rect.Object.Child(from) is { Active: true, Rect: not null }))
            from++;
        return from;
    }

    private protected static UiRect ChildOf(UiRect rect, int index) => rect.Object.Child(index).Rect!;

    /// <summary>Puts a child's lower left corner there.</summary>
    private protected static void Put(UiRect rect, Vector2 size, UiRect child, Vector2 corner, Vector2 childSize) =>
        child.Put(childSize, corner + child.Pivot * childSize - rect.Pivot * size);

    /// <summary>0 at the left or bottom, 1 at the right or top.</summary>
    private protected float ShareX => Align.HasFlag(Sides.Left) ? 0 : Align.HasFlag(Sides.Right) ? 1 : 0.5f;
    private protected float ShareY => Align.HasFlag(Sides.Bottom) ? 0 : Align.HasFlag(Sides.Top) ? 1 : 0.5f;
}
