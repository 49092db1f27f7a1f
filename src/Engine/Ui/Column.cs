/*
 * Stacks a flow's active children downwards. Measure adds up what they want, Arrange turns the
 * size it is given into places, and both walk with Next so that they count the same children.
 * Arrange goes twice: first to find the room left over, then to share it among flexible children
 * or, if there are none, to shift the stack by Align.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Children from top to bottom.</summary>
[Tag("col")]
public sealed class Column : Flow
{
    internal override Vector2 Measure(UiRect rect)
    {
        // An unknown width is NaN, which passes through the sums to the children.
        float wide = 0, high = 0, inner = rect.StretchesX ? float.NaN : rect.SizeDelta.X - Pad.X - Pad.Z;
        int count = 0;
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1), count++)
        {
            UiRect child = ChildOf(rect, i);
            Vector2 own = child.Wanted(child.StretchesX ? inner + child.SizeDelta.X : float.NaN);
            wide = Math.Max(wide, own.X);
            high += own.Y;
        }
        return new Vector2(wide + Pad.X + Pad.Z, high + Gap * Math.Max(count - 1, 0) + Pad.Y + Pad.W);
    }

    internal override void Arrange(UiRect rect, Vector2 size)
    {
        float inner = size.X - Pad.X - Pad.Z, room = size.Y - Pad.Y - Pad.W, used = 0, flex = 0;
        int count = 0;
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1), count++)
        {
            UiRect child = ChildOf(rect, i);
            flex += child.Flex;
            used += child.Flex > 0 ? 0 : SizeOf(child, inner).Y;
        }
        // Heights count upwards, so y starts high and falls. In 100, children of 20 and 30 with a
        // gap of 10 leave 40 free; at ShareY 0.5 y starts at 80, and 20 stay below.
        float free = room - used - Gap * Math.Max(count - 1, 0), y = size.Y - Pad.Y - (flex > 0 ? 0 : free * (1 - ShareY));
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1))
        {
            UiRect child = ChildOf(rect, i);
            Vector2 own = SizeOf(child, inner);
            if (child.Flex > 0)
                own.Y = Math.Max(free, 0) * child.Flex / flex;
            Put(rect, size, child, new Vector2(Pad.X + (inner - own.X) * ShareX, y - own.Y), own);
            y -= own.Y + Gap;
        }
    }

    private static Vector2 SizeOf(UiRect child, float inner)
    {
        if (!child.StretchesX)
            return child.Wanted(float.NaN);
        // The width is settled first, as the height may depend on it.
        float wide = inner + child.Wanted(float.NaN).X;
        return new Vector2(wide, child.Wanted(wide).Y);
    }
}
