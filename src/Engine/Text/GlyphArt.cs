using SkiaSharp;

namespace Windage.Engine.Text;

/// <summary>
/// Letters as distances to their outline: one small picture serves every size, outline and shadow, and rounds the corners softly.
/// </summary>
internal static class GlyphArt
{
    /// <summary>Pixels to an em, and how many pixels beyond the outline the distances reach.</summary>
    public const int Em = 48, Reach = 8;

    private const float Far = 1e10f;

    /// <summary>128 lies on the outline, 255 deep inside. Left and Top lead from the letter's origin to the picture's corner, y down.</summary>
    public readonly record struct Pixels(byte[] Distances, int Width, int Height, int Left, int Top);

    /// <summary>None for blanks.</summary>
    public static Pixels? Draw(FontFace face, ushort glyph)
    {
        using SKPath? path = face.Outline(glyph, Em);
        if (path is null)
            return null;
        SKRect box = path.Bounds;
        int left = (int)MathF.Floor(box.Left) - Reach, top = (int)MathF.Floor(box.Top) - Reach;
        int width = (int)MathF.Ceiling(box.Right) + Reach - left, height = (int)MathF.Ceiling(box.Bottom) + Reach - top;

        // Twice as large, for true edges; halved again when the distances are read.
        int w = width * 2, h = height * 2;
        using SKBitmap bitmap = new(new SKImageInfo(w, h, SKColorType.Alpha8, SKAlphaType.Premul));
        using (SKCanvas canvas = new(bitmap))
        {
            canvas.Clear();
            canvas.Scale(2);
            canvas.Translate(-left, -top);
            using SKPaint paint = new() { IsAntialias = true, Color = SKColors.White };
            canvas.DrawPath(path, paint);
        }
        return new Pixels(Measure(bitmap.GetPixelSpan(), bitmap.RowBytes, w, h), width, height, left, top);
    }

    private static byte[] Measure(ReadOnlySpan<byte> cover, int rowBytes, int w, int h)
    {
        float[] outside = new float[w * h], inside = new float[w * h];
        for (int y = 0; y < h; y++)
        {
            for (int x = 0; x < w; x++)
            {
                float part = cover[y * rowBytes + x] / 255f, edge = 0.5f - part;
                outside[y * w + x] = part >= 1 ? 0 : part <= 0 ? Far : edge > 0 ? edge * edge : 0;
                inside[y * w + x] = part <= 0 ? 0 : part >= 1 ? Far : edge < 0 ? edge * edge : 0;
            }
        }
        Spread(outside, w, h);
        Spread(inside, w, h);
        byte[] made = new byte[w / 2 * (h / 2)];
        for (int y = 0; y < h / 2; y++)
        {
            for (int x = 0; x < w / 2; x++)
            {
                float sum = 0;
                foreach (int at in (ReadOnlySpan<int>)[y * 2 * w + x * 2, y * 2 * w + x * 2 + 1, (y * 2 + 1) * w + x * 2, (y * 2 + 1) * w + x * 2 + 1])
                    sum += MathF.Sqrt(inside[at]) - MathF.Sqrt(outside[at]);
                made[y * (w / 2) + x] = (byte)Math.Clamp(128 + sum / 8 * (127f / Reach), 0, 255);
            }
        }
        return made;
    }

    /// <summary>Squared distances to the nearest zero, exact, first down the columns and then along the rows (Felzenszwalb and Huttenlocher).</summary>
    private static void Spread(float[] grid, int w, int h)
    {
        int longest = Math.Max(w, h);
        float[] line = new float[longest], bounds = new float[longest + 1];
        int[] peaks = new int[longest];
        for (int x = 0; x < w; x++)
            Spread(grid, x, w, h, line, bounds, peaks);
        for (int y = 0; y < h; y++)
            Spread(grid, y * w, 1, w, line, bounds, peaks);
    }

    private static void Spread(float[] grid, int from, int step, int count, float[] line, float[] bounds, int[] peaks)
    {
        for (int i = 0; i < count; i++)
            line[i] = grid[from + i * step];
        int top = 0;
        (peaks[0], bounds[0], bounds[1]) = (0, -Far, Far);
        for (int i = 1; i < count; i++)
        {
            float meet;
            do
            {
                int peak = peaks[top];
                meet = (line[i] - line[peak] + i * i - peak * peak) / (2 * (i - peak));
            }
            while (meet <= bounds[top] && --top >= 0);
            top++;
            (peaks[top], bounds[top], bounds[top + 1]) = (i, meet, Far);
        }
        for (int i = 0, at = 0; i < count; i++)
        {
            while (bounds[at + 1] < i)
                at++;
            int way = i - peaks[at];
            grid[from + i * step] = way * way + line[peaks[at]];
        }
    }
}
