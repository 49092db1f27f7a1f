/*
 * Places active children in rows, from the top down. Measure and Arrange both go row by row
 * through MeasureRow, which gives a row's size and where the next one starts, so they break rows
 * alike. Arrange moves all rows as one block by the room left over, so a short last row begins at
 * the same left edge.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Rows of equally many cells; each row is as high as its highest.</summary>
[Tag("grid")]
public sealed class Grid : Flow
{
    private int columns = 1;
    private Vector2? cell;

    [Short("cols")]
    public int Columns
    {
        get => columns;
        // With 0 columns MeasureRow would never get past its first child, and the loops over the
        // rows would not end.
        set => Set(ref columns, Math.Max(value, 1));
    }

    /// <summary>One size for all cells, whatever their own.</summary>
    public Vector2? Cell
    {
        get => cell;
        set => Set(ref cell, value);
    }

    internal override Vector2 Measure(UiRect rect)
    {
        float wide = 0, high = 0;
        for (int i = Next(rect, 0); i < rect.Object.ChildCount;)
        {
            Vector2 row = MeasureRow(rect, i, out i);
            wide = Math.Max(wide, row.X);
            // Five cells of 100 by 40 in two columns with a gap of 10 come to 210 by 140.
            high += row.Y + (high > 0 ? Gap : 0);
        }
        return new Vector2(wide + Pad.X + Pad.Z, high + Pad.Y + Pad.W);
    }

    internal override void Arrange(UiRect rect, Vector2 size)
    {
        Vector2 free = size - Measure(rect);
        // Rows begin at the top unless Align has Bottom, which lowers them by all the free height.
        float left = Pad.X + free.X * ShareX, top = size.Y - Pad.Y - (Align.HasFlag(Sides.Bottom) ? free.Y : 0);
        for (int i = Next(rect, 0); i < rect.Object.ChildCount;)
        {
            Vector2 row = MeasureRow(rect, i, out int end);
            float x = left;
            for (; i < end; i = Next(rect, i + 1))
            {
                UiRect child = ChildOf(rect, i);
                Vector2 own = cell ?? child.Wanted(float.NaN);
                // Centres the cell in its row: with top at 100, a row of 40 and a cell of 20, it
                // stands from 70 to 90.
                Put(rect, size, child, new Vector2(x, top - (row.Y + own.Y) / 2), own);
                x += own.X + Gap;
            }
            top -= row.Y + Gap;
        }
    }

    /// <summary>
    /// Expects an active child at from; end becomes the first active child after the row, or
    /// ChildCount.
    /// </summary>
    private Vector2 MeasureRow(UiRect rect, int from, out int end)
    {
        Vector2 row = default;
        end = from;
        for (int column = 0; column < columns && end < rect.Object.ChildCount; column++, end = Next(rect, end + 1))
        {
            Vector2 own = cell ?? ChildOf(rect, end).Wanted(float.NaN);
            row = new Vector2(row.X + own.X + (column > 0 ? Gap : 0), Math.Max(row.Y, own.Y));
        }
        return row;
    }
}
