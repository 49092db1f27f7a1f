using Windage.Engine.Scene;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

/// <summary>All pictures and letters that the interface has shown, on few pages, so that a whole screen is one draw call.</summary>
internal sealed class Atlas
{
    /// <summary>Beyond that all are dropped, and what is in use comes back.</summary>
    private const int MostPages = 3;

    public readonly record struct SpriteKey(Sprite Sprite, int Width, int Height);
    public readonly record struct GlyphKey(FontFace Face, ushort Glyph);

    private float wantedScale;
    private long wantedSince;

    private readonly HashSet<SpriteKey> missingSprites = [];
    private readonly HashSet<GlyphKey> missingGlyphs = [];

    public static Atlas Shared { get; } = new();

    public Dictionary<SpriteKey, Region> Sprites { get; } = [];

    /// <summary>None for blanks.</summary>
    public Dictionary<GlyphKey, Region?> Glyphs { get; } = [];

    /// <summary>In colour; the newest last.</summary>
    public List<AtlasPage> Pages { get; } = [];
    public AtlasPage Letters { get; private set; } = new(2048, 1);

    /// <summary>Counts what was added since the pages were read or saved.</summary>
    public int Added { get; set; }

    /// <summary>Pixels to a unit that frames and shadows are drawn for.</summary>
    public float Scale { get; private set; } = 1;

    public bool IsComplete => missingSprites.Count == 0 && missingGlyphs.Count == 0;

    /// <summary>None until <see cref="Complete"/> has drawn it.</summary>
    public Region? Find(Sprite sprite, float width, float height)
    {
        SpriteKey key = KeyOf(sprite, width, height);
        if (Sprites.TryGetValue(key, out Region? region))
            return region;
        missingSprites.Add(key);
        return null;
    }

    public Region? Find(FontFace face, ushort glyph)
    {
        GlyphKey key = new(face, glyph);
        if (!Glyphs.TryGetValue(key, out Region? region))
            missingGlyphs.Add(key);
        return region;
    }

    /// <summary>Draws all that was asked for and missing, on all cores.</summary>
    public void Complete()
    {
        SpriteKey[] sprites = [.. missingSprites];
        SpriteArt.Pixels[] art = new SpriteArt.Pixels[sprites.Length];
        Parallel.For(0, sprites.Length, i => art[i] = SpriteArt.Draw(sprites[i].Sprite, sprites[i].Width, sprites[i].Height, Scale));
        // Tall ones first leave the fewest gaps.
        foreach (int i in Enumerable.Range(0, sprites.Length).OrderByDescending(i => art[i].Bitmap.Height))
        {
            using SpriteArt.Pixels pixels = art[i];
            Sprites[sprites[i]] = Put(pixels.Bitmap.GetPixelSpan().ToArray(), pixels.Bitmap.Width, pixels.Bitmap.Height, -pixels.Pad, -pixels.Pad);
        }

        GlyphKey[] glyphs = [.. missingGlyphs];
        GlyphArt.Pixels?[] letters = new GlyphArt.Pixels?[glyphs.Length];
        Parallel.For(0, glyphs.Length, i => letters[i] = GlyphArt.Draw(glyphs[i].Face, glyphs[i].Glyph));
        for (int i = 0; i < glyphs.Length; i++)
            Glyphs[glyphs[i]] = letters[i] is { } letter ? PutLetter(letter) : null;

        Added += sprites.Length + glyphs.Length;
        missingSprites.Clear();
        missingGlyphs.Clear();
    }

    /// <summary>Called before a canvas is painted. After the window's size has changed and come to rest, all is drawn anew for it.</summary>
    public void Prepare(float scale)
    {
        if (MathF.Abs(scale / Scale - 1) < 0.01f)
        {
            if (Overflows)
                Clear(Scale);
            return;
        }
        if (scale != wantedScale)
            (wantedScale, wantedSince) = (scale, Environment.TickCount64);
        if (Sprites.Count == 0 || Environment.TickCount64 - wantedSince > 300)
            Clear(scale);
    }

    /// <summary>Drops everything: the window is new, or its size has changed.</summary>
    public void Clear(float scale)
    {
        Scale = scale;
        Pages.Clear();
        Letters = new AtlasPage(2048, 1);
        Sprites.Clear();
        Glyphs.Clear();
        missingSprites.Clear();
        missingGlyphs.Clear();
        Added = 0;
        Overflows = false;
    }

    private SpriteKey KeyOf(Sprite sprite, float width, float height)
    {
        if (sprite.Slice is not null || sprite.Finish == SpriteFinish.Soft)
            return new SpriteKey(sprite, Pixels(sprite.Size.X * Scale), Pixels(sprite.Size.Y * Scale));
        // Steps keep the atlas small when many places show an icon in nearly the same size.
        int high = Step(height * Scale);
        return new SpriteKey(sprite, Pixels(width * high / height), high);

        static int Pixels(float length) => Math.Max(1, (int)MathF.Round(length));
        static int Step(float length) => Pixels(length) switch { <= 32 and var n => n + 1 & ~1, <= 96 and var n => n + 3 & ~3, <= 256 and var n => n + 7 & ~7, var n => n + 31 & ~31 };
    }

    private Region Put(byte[] pixels, int width, int height, int left, int top)
    {
        int x = 0, y = 0;
        if (Pages.Count == 0 || !Pages[^1].TryPlace(width, height, out x, out y))
        {
            if (Pages.Count == MostPages)
                Overflows = true;
            AtlasPage page = new(Math.Max(2048, (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(width, height) + 1)), 4);
            Pages.Add(page);
            page.TryPlace(width, height, out x, out y);
        }
        Pages[^1].Waiting.Add(new AtlasPage.Part(x, y, width, height, pixels));
        return new Region(Pages[^1], x, y, width, height, left, top);
    }

    private Region? PutLetter(in GlyphArt.Pixels letter)
    {
        if (!Letters.TryPlace(letter.Width, letter.Height, out int x, out int y))
        {
            Overflows = true;
            return null;
        }
        Letters.Waiting.Add(new AtlasPage.Part(x, y, letter.Width, letter.Height, letter.Distances));
        return new Region(Letters, x, y, letter.Width, letter.Height, letter.Left, letter.Top);
    }

    /// <summary>Too much for the pages: the next picture begins afresh.</summary>
    public bool Overflows { get; set; }
}
