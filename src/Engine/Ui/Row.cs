/*
 * Measures and places children in one line from left to right. Arrange goes through them twice:
 * first to add up wanted widths, flex shares and shrinkable texts, then to hand out what is left
 * over or missing.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Children from left to right. Too long a row shortens its best-fitting texts.</summary>
[Tag("row")]
public sealed class Row : Flow
{
    internal override Vector2 Measure(UiRect rect)
    {
        float wide = 0, high = 0;
        int count = 0;
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1), count++)
        {
            Vector2 own = ChildOf(rect, i).Wanted(float.NaN);
            wide += own.X;
            high = Math.Max(high, own.Y);
        }
        // An empty row has no gaps and measures just its padding.
        return new Vector2(wide + Gap * Math.Max(count - 1, 0) + Pad.X + Pad.Z, high + Pad.Y + Pad.W);
    }

    internal override void Arrange(UiRect rect, Vector2 size)
    {
        float fixedWidth = 0, flex = 0, yielding = 0;
        int count = 0;
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1), count++)
        {
            UiRect child = ChildOf(rect, i);
            flex += child.Flex;
            // A flexible child counts as 0 here, as it lives on what the others leave.
            float own = child.Flex > 0 ? 0 : child.Wanted(float.NaN).X;
            fixedWidth += own;
            if (child.Graphic is Label { BestFit: true })
                yielding += own;
        }
        // Three children of 100 with gaps of 10 in a width of 300 leave -20.
        float free = size.X - Pad.X - Pad.Z - fixedWidth - Gap * Math.Max(count - 1, 0), room = size.Y - Pad.Y - Pad.W;
        bool tight = free < 0 && yielding > 0;
        // With flex or shrinking texts the row fills its width, so there is nothing to align.
        float x = Pad.X + (flex > 0 || tight ? 0 : free * ShareX);
        for (int i = Next(rect, 0); i < rect.Object.ChildCount; i = Next(rect, i + 1))
        {
            UiRect child = ChildOf(rect, i);
            Vector2 own = child.Wanted(float.NaN);
            if (child.Flex > 0)
                own.X = Math.Max(free, 0) * child.Flex / flex;
            else if (tight && child.Graphic is Label { BestFit: true })
                own.X += free * own.X / yielding;
            // The room is added to the wanted height, so a wanted height of 0 fills the row.
            if (child.StretchesY)
                own.Y += room;
            Put(rect, size, child, new Vector2(x, Pad.W + (room - own.Y) * ShareY), own);
            x += own.X + Gap;
        }
    }
}
