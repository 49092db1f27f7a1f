/*
 * Draws an image as quads or wedges. Paint drops what has no size or no filled share, then
 * chooses: a texture goes out as one quad, a sprite with a slice as a frame of nine pieces, and
 * any other sprite whole, cut by its fill or as a fan. Sprites come from the shared atlas, which
 * Paint and Fetch both ask for the size that Fit gives. All pieces of one image share a stamp with
 * its place, colours and material.
 */
using System.Numerics;

namespace Windage.Engine.Ui;

public sealed partial class Image
{
    internal override void Paint(Painter painter, in Brush brush)
    {
        Vector2 box = Rect.Size, low = -Rect.Pivot * box;
        if (box.X <= 0 || box.Y <= 0 || Fill != Fill.None && Amount <= 0)
            return;
        if (Texture is not null)
        {
            PaintTexture(painter, brush, low, box);
            return;
        }
        if (sprite is null)
            return;
        // A sprite of 200 by 100 in a box of 100 by 100 is shown as 100 by 50, and low rises by 25
        // to centre it.
        Vector2 shown = Fit(sprite, box);
        low += (box - shown) / 2;
        if (Atlas.Shared.Find(sprite, shown.X, shown.Y) is not { } region)
            return;
        Vector2 size = new(MathF.Round(shown.X * brush.Scale), MathF.Round(shown.Y * brush.Scale));
        Painter.Stamp stamp = MakeStamp(brush, low, size);
        if (sprite.Slice is { } slice)
            PaintFrame(painter, stamp, region, size, slice, brush.Scale / Atlas.Shared.Scale);
        else
            PaintWhole(painter, stamp, region, size);
    }

    /// <summary>Has its pixels made ready with the next picture, whether it is shown there or not.</summary>
    internal void Fetch()
    {
        if (sprite is null || Texture is not null || Rect.Size is not { X: > 0, Y: > 0 } box)
            return;
        Vector2 shown = Fit(sprite, box);
        // Only the request matters here, not the region. Its size has to be the one Paint asks
        // for.
        Atlas.Shared.Find(sprite, shown.X, shown.Y);
    }

    /// <summary>
    /// A sliced sprite takes the whole box, as its frame does the stretching.
    /// </summary>
    private Vector2 Fit(Sprite sprite, Vector2 box) =>
        sprite.Slice is null && !Stretch ? sprite.Size * Math.Min(box.X / sprite.Size.X, box.Y / sprite.Size.Y) : box;

    private Painter.Stamp MakeStamp(in Brush brush, Vector2 low, Vector2 size)
    {
        // Without Below the foot has the same colour as the top. Below's alpha is multiplied by
        // the tint's, so that both ends fade together.
        uint top = brush.Mix(Tint);
        return new Painter.Stamp(brush.PixelsFrom(low), brush, brush.Effect(Additive))
        {
            Material = Material, Texture = Texture, Extent = Material is null ? default : size,
            Top = size.Y, TopColor = top, FootColor = Below is { } below ? brush.Mix(below.WithAlpha(below.A * Tint.A)) : top,
        };
    }

    /// <summary>
    /// Places in a texture run from 0 to 1, while those in an atlas region count its pixels.
    /// </summary>
    private void PaintTexture(Painter painter, in Brush brush, Vector2 low, Vector2 box)
    {
        // Textures keep their rows from the bottom up.
        painter.Quad(MakeStamp(brush, low, box * brush.Scale), page: null, Vector2.Zero, box * brush.Scale, new Vector2(Flip ? 1 : 0, 1), new Vector2(Flip ? 0 : 1, 0));
    }

    private void PaintWhole(Painter painter, in Painter.Stamp stamp, Region region, Vector2 size)
    {
        // The atlas's rows run downwards and heights run up, so from belongs to the upper left
        // corner and to to the lower right one.
        Vector2 low = region.PadIn(size), high = size - low, from = Vector2.Zero, to = new(region.Width, region.Height);
        if (Fill == Fill.Radial)
        {
            PaintFan(painter, stamp, region, low, high);
            return;
        }
        // Done before the fill, so that a flipped image still fills from the same side of the
        // screen.
        if (Flip)
            (from.X, to.X) = (to.X, from.X);
        // Place and picture are cut by the same share, so nothing is squeezed: 100 pixels showing
        // a region 50 wide become, at Amount 0.3, 30 pixels showing 15.
        if (Fill == Fill.Horizontal && Backwards)
            (low.X, from.X) = (high.X + (low.X - high.X) * Amount, to.X + (from.X - to.X) * Amount);
        else if (Fill == Fill.Horizontal)
            (high.X, to.X) = (low.X + (high.X - low.X) * Amount, from.X + (to.X - from.X) * Amount);
        else if (Fill == Fill.Vertical && Backwards)
            (low.Y, to.Y) = (high.Y + (low.Y - high.Y) * Amount, from.Y + (to.Y - from.Y) * Amount);
        else if (Fill == Fill.Vertical)
            (high.Y, from.Y) = (low.Y + (high.Y - low.Y) * Amount, to.Y + (from.Y - to.Y) * Amount);
        painter.Quad(stamp, region, low, high, from, to);
    }

    /// <summary>Nine pieces: corners keep their shape, edges and middle stretch.</summary>
    private void PaintFrame(Painter painter, in Painter.Stamp stamp, Region region, Vector2 size, Vector4 slice, float zoom)
    {
        Vector2 low = Vector2.Zero, high = size;
        // A bar keeps its round end, however little is in it.
        if (Fill == Fill.Horizontal && Backwards)
            low.X = high.X - Math.Max(size.X * Amount, Math.Min(size.X, size.Y));
        else if (Fill == Fill.Horizontal)
            high.X = Math.Max(size.X * Amount, Math.Min(size.X, size.Y));
        else if (Fill == Fill.Vertical)
            high.Y = Math.Max(size.Y * Amount, Math.Min(size.X, size.Y));

        // The region has a margin around the picture. The frame grows by it on every side, so that
        // the picture itself fills the rectangle.
        float pad = -region.Left, scale = Atlas.Shared.Scale;
        (low, high) = (low - new Vector2(pad * zoom), high + new Vector2(pad * zoom));
        // Where the region is cut, in its own pixels. Slice holds left, top, right and bottom, and
        // the outer pieces include the margin.
        Span<float> fromX = [0, pad + slice.X * scale, region.Width - pad - slice.Z * scale, region.Width];
        Span<float> fromY = [0, pad + slice.Y * scale, region.Height - pad - slice.W * scale, region.Height];
        // In a rectangle too small for its corners they shrink together.
        float fit = zoom * Math.Min(1, Math.Min((high.X - low.X) / zoom / (fromX[1] + region.Width - fromX[2]), (high.Y - low.Y) / zoom / (fromY[1] + region.Height - fromY[2])));
        // The same cuts on the screen, with y from the top down to match fromY. At zoom 1, two
        // edges of 20 in a width of 30 get a fit of 0.75 and shrink to 15 each; the middle has no
        // width then and is skipped below.
        Span<float> x = [low.X, low.X + fromX[1] * fit, high.X - (region.Width - fromX[2]) * fit, high.X];
        Span<float> y = [high.Y, high.Y - fromY[1] * fit, low.Y + (region.Height - fromY[2]) * fit, low.Y];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (x[column + 1] > x[column] + 0.01f && y[row] > y[row + 1] + 0.01f)
                    painter.Quad(stamp, region, new(x[column], y[row + 1]), new(x[column + 1], y[row]), new(fromX[column], fromY[row]), new(fromX[column + 1], fromY[row + 1]));
    }

    /// <summary>Clockwise from the top, as thin wedges of the rectangle.</summary>
    private void PaintFan(Painter painter, in Painter.Stamp stamp, Region region, Vector2 low, Vector2 high)
    {
        const int Wedges = 48;
        // The last wedge is cut short: Amount 0.1 gives five, the fifth from 0.083 to 0.1.
        // Backwards mirrors that to 0.9 to 0.917, so the fan grows the other way round.
        int count = (int)MathF.Ceiling(Math.Min(Amount, 1) * Wedges);
        for (int i = 0; i < count; i++)
        {
            float from = i / (float)Wedges, to = Math.Min(Amount, (i + 1f) / Wedges);
            painter.Wedge(stamp, region, low, high, Backwards ? 1 - to : from, Backwards ? 1 - from : to);
        }
    }
}
