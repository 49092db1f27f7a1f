using System.Numerics;

namespace Windage.Engine.Ui;

/// <summary>
/// A large picture that many small ones share, packed under a skyline; it grows downwards as they come. Pixels wait here only until they
/// are uploaded.
/// </summary>
internal sealed class AtlasPage(int size, int pixelBytes)
{
    /// <summary>A part to upload; its rows follow each other without gaps.</summary>
    public readonly record struct Part(int X, int Y, int Width, int Height, byte[] Pixels);

    /// <summary>Rows that it grows by: the graphics card copies what there is, and a battle may be on.</summary>
    private const int MostMore = 512;

    private readonly List<(int X, int Y, int Width)> skyline = [(0, 0, size)];

    /// <summary>Its width, and the most of its height that is filled.</summary>
    public int Size { get; } = size;

    /// <summary>Never a power of two: a processor that draws has shaders of its own for those, and would translate them anew in the middle of a battle.</summary>
    public int Height { get; private set; } = 192;

    /// <summary>4 in colour, 1 for distances.</summary>
    public int PixelBytes { get; } = pixelBytes;

    public bool HoldsLetters => PixelBytes == 1;
    public List<Part> Waiting { get; } = [];

    /// <summary>Its name on the graphics card; 0 until the first upload.</summary>
    public uint Texture { get; set; }
    public int TextureHeight { get; set; }

    /// <summary>Grows beforehand for what the next panels show, while nobody waits for a picture.</summary>
    public void MakeRoom()
    {
        int used = 0;
        foreach (var (_, y, _) in skyline)
            used = Math.Max(used, y);
        while (Height < Math.Min(used + MostMore, Size))
            Height += Math.Min(Height, MostMore);
    }

    /// <summary>The lowest place that is wide enough; false when there is none.</summary>
    public bool TryPlace(int width, int height, out int x, out int y)
    {
        // One clear pixel between neighbours.
        (width, height) = (width + 1, height + 1);
        int best = -1;
        (x, y) = (0, int.MaxValue);
        for (int i = 0; i < skyline.Count && skyline[i].X + width <= Size; i++)
        {
            int low = 0;
            for (int j = i, left = width; left > 0; left -= skyline[j++].Width)
                low = Math.Max(low, skyline[j].Y);
            if (low + height <= Size && low < y)
                (best, x, y) = (i, skyline[i].X, low);
        }
        if (best < 0)
            return false;
        skyline.Insert(best, (x, y + height, width));
        while (Height < y + height)
            Height += Math.Min(Height, MostMore);
        while (best + 1 < skyline.Count)
        {
            var (nextX, nextY, nextWidth) = skyline[best + 1];
            int over = x + width - nextX;
            if (over <= 0)
                break;
            if (over < nextWidth)
            {
                skyline[best + 1] = (nextX + over, nextY, nextWidth - over);
                break;
            }
            skyline.RemoveAt(best + 1);
        }
        return true;
    }
}

/// <summary>Where a small picture lies on its page. Left and Top lead from the picture's logical corner, or a letter's origin, to the first pixel, y down.</summary>
internal sealed record Region(AtlasPage Page, int X, int Y, int Width, int Height, int Left, int Top)
{
    /// <summary>How far its pixels begin inside a picture that is shown in that size; negative, as outline and shadow lie outside.</summary>
    public Vector2 PadIn(Vector2 size) => new Vector2(Left, Top) * (size / new Vector2(Width + 2 * Left, Height + 2 * Top));

    /// <summary>A place on the page, in pixels, as the graphics card counts: 0 to 1.</summary>
    public Vector2 Share(Vector2 place) => place / new Vector2(Page.Size, Page.Height);
}
