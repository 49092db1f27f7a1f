using System.Numerics;
using Windage.Engine.Text;

namespace Windage.Engine.Ui;

/// <summary>All pictures and letters that the interface has shown, on few pages, so that a screen takes few draw calls.</summary>
internal sealed class Atlas
{
    /// <summary>Beyond that all are dropped, and what is in use comes back.</summary>
    private const int MostPages = 3, LargestSide = 4096;

    public readonly record struct SpriteKey(Sprite Sprite, int Width, int Height);
    public readonly record struct GlyphKey(FontFace Face, ushort Glyph);

    private AtlasStore? store;
    private float wantedScale;
    private long wantedSince, cleared;

    private readonly HashSet<SpriteKey> missingSprites = [];
    private readonly HashSet<GlyphKey> missingGlyphs = [];

    public static Atlas Shared { get; } = new();

    /// <summary>None for what found no room; the next picture begins afresh.</summary>
    public Dictionary<SpriteKey, Region?> Sprites { get; } = [];

    /// <summary>None for blanks.</summary>
    public Dictionary<GlyphKey, Region?> Glyphs { get; } = [];

    /// <summary>In colour; the newest last.</summary>
    public List<AtlasPage> Pages { get; } = [];
    public AtlasPage Letters { get; private set; } = new(2048, 1);

    /// <summary>Of pages that were dropped, for the graphics card to free.</summary>
    public List<uint> OldTextures { get; } = [];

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

    /// <summary>All plain letters of the fonts that some are shown in.</summary>
    public void FetchLetters()
    {
        foreach (FontFace face in Glyphs.Keys.Where(static k => k.Face.PlainLetters.Contains(k.Glyph)).Select(static k => k.Face).ToHashSet())
            foreach (ushort letter in face.PlainLetters)
                Find(face, letter);
        Complete();
    }

    /// <summary>Reads or draws all that was asked for and missing, on all cores.</summary>
    public void Complete()
    {
        AtlasStore kept = store ??= AtlasStore.Open(Scale);
        List<(string, AtlasStore.Piece)> fresh = [];
        // Tall ones first leave the fewest gaps.
        foreach (var (key, piece) in Make(missingSprites, fresh, k => $"{k.Sprite.Name} {k.Width}x{k.Height}", 4, Draw).OrderByDescending(p => p.Piece?.Height))
            Sprites[key] = Put(piece!.Value);
        foreach (var (key, piece) in Make(missingGlyphs, fresh, k => $"{k.Face.Name} {k.Glyph}", 1, Draw))
            Glyphs[key] = piece is { Width: > 0 } letter ? PutLetter(letter) : null;
        kept.Add(fresh);
        missingSprites.Clear();
        missingGlyphs.Clear();
    }

    private (K Key, AtlasStore.Piece? Piece)[] Make<K>(HashSet<K> missing, List<(string, AtlasStore.Piece)> fresh, Func<K, string> nameOf, int pixelBytes, Func<K, AtlasStore.Piece> draw)
    {
        K[] keys = [.. missing];
        AtlasStore.Piece?[] pieces = new AtlasStore.Piece?[keys.Length];
        Parallel.For(0, keys.Length, i =>
        {
            string name = nameOf(keys[i]);
            if ((pieces[i] = store!.Find(name, pixelBytes)) is not null)
                return;
            AtlasStore.Piece made = draw(keys[i]);
            pieces[i] = made;
            lock (fresh)
                fresh.Add((name, made));
        });
        return [.. keys.Zip(pieces)];
    }

    private AtlasStore.Piece Draw(SpriteKey key)
    {
        using SpriteArt.Pixels art = SpriteArt.Draw(key.Sprite, key.Width, key.Height, Scale);
        return new AtlasStore.Piece(art.Bitmap.GetPixelSpan().ToArray(), art.Bitmap.Width, art.Bitmap.Height, -art.Pad, -art.Pad);
    }

    /// <summary>Blanks have no pixels.</summary>
    private static AtlasStore.Piece Draw(GlyphKey key) =>
        GlyphArt.Draw(key.Face, key.Glyph) is { } letter ? new AtlasStore.Piece(letter.Distances, letter.Width, letter.Height, letter.Left, letter.Top) : new AtlasStore.Piece([], 0, 0, 0, 0);

    /// <summary>Called before a canvas is painted. After the window's size has changed and come to rest, all is drawn anew for it.</summary>
    public void Prepare(float scale)
    {
        if (MathF.Abs(scale / Scale - 1) < 0.01f)
        {
            // Not again at once: what doesn't fit now will not fit then.
            if (Overflows && Environment.TickCount64 - cleared > 2000)
                Clear(Scale);
            return;
        }
        if (scale != wantedScale)
            (wantedScale, wantedSince) = (scale, Environment.TickCount64);
        if (Sprites.Count == 0 || Environment.TickCount64 - wantedSince > 300)
            Clear(scale);
    }

    /// <summary>A new scene has begun: what the old ones showed on further pages goes, and what is still in use is read back.</summary>
    public void Shrink() => Overflows |= Pages.Count > 1;

    /// <summary>Drops everything: the window is new, or its size has changed.</summary>
    public void Clear(float scale)
    {
        (Scale, cleared) = (scale, Environment.TickCount64);
        foreach (AtlasPage page in Pages.Append(Letters))
            if (page.Texture != 0)
                OldTextures.Add(page.Texture);
        store?.Dispose();
        store = null;
        Pages.Clear();
        Letters = new AtlasPage(2048, 1);
        Sprites.Clear();
        Glyphs.Clear();
        missingSprites.Clear();
        missingGlyphs.Clear();
        Overflows = false;
    }

    private SpriteKey KeyOf(Sprite sprite, float width, float height)
    {
        if (sprite.Slice is not null || sprite.Finish == SpriteFinish.Soft)
            return new SpriteKey(sprite, Pixels(sprite.Size.X * Scale), Pixels(sprite.Size.Y * Scale));
        // Steps keep the atlas small when many places show an icon in nearly the same size.
        int high = Step(height * Scale);
        return new SpriteKey(sprite, Pixels(width * high / height), high);

        // What is shown larger than any screen is stretched.
        static int Pixels(float length) => (int)MathF.Round(Math.Clamp(length, 1, LargestSide));
        static int Step(float length) => Pixels(length) switch { <= 32 and var n => n + 1 & ~1, <= 96 and var n => n + 3 & ~3, <= 256 and var n => n + 7 & ~7, var n => n + 31 & ~31 };
    }

    private Region? Put(in AtlasStore.Piece piece)
    {
        int x, y;
        if (Pages.Count == 0 || !Pages[^1].TryPlace(piece.Width, piece.Height, out x, out y))
        {
            if (Pages.Count == MostPages)
            {
                Overflows = true;
                return null;
            }
            AtlasPage page = new(Math.Max(2048, (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(piece.Width, piece.Height) + 1)), 4);
            Pages.Add(page);
            page.TryPlace(piece.Width, piece.Height, out x, out y);
        }
        return Put(Pages[^1], piece, x, y);
    }

    private Region? PutLetter(in AtlasStore.Piece piece)
    {
        if (Letters.TryPlace(piece.Width, piece.Height, out int x, out int y))
            return Put(Letters, piece, x, y);
        Overflows = true;
        return null;
    }

    private static Region Put(AtlasPage page, in AtlasStore.Piece piece, int x, int y)
    {
        page.Waiting.Add(new AtlasPage.Part(x, y, piece.Width, piece.Height, piece.Pixels));
        return new Region(page, x, y, piece.Width, piece.Height, piece.Left, piece.Top);
    }

    /// <summary>Too much for the pages: the next picture begins afresh.</summary>
    public bool Overflows { get; set; }
}
