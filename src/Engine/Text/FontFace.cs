using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Windage.Engine.Scene;
using Buffer = HarfBuzzSharp.Buffer;

namespace Windage.Engine.Text;

/// <summary>The letters of a shaped word, in the order in which they stand, in em from its left end.</summary>
internal sealed record ShapedWord(FontFace Face, ushort[] Glyphs, float[] X, float[] Y, int[] Letters, float Width);

/// <summary>A font file with the treatment that makes it ours. All lengths are in em, so one shaping serves every size.</summary>
public sealed class FontFace
{
    /// <summary>Font units to an em, for shaping.</summary>
    private const int Em = 2048;

    /// <summary>Words kept shaped; beyond that all are forgotten and those in use come back.</summary>
    private const int MostWords = 4000;

    private static readonly List<FontFace> Fallbacks = [];

    private readonly Dictionary<string, ShapedWord> words = [], rightToLeftWords = [];
    private readonly ushort[] plainGlyphs = new ushort[128];
    private readonly float[] plainWidths = new float[128];
    private readonly SKTypeface? typeface;
    private readonly SKFont? probe;
    private HarfBuzzSharp.Font? shaper;

    /// <param name="font">The name of a font that ships with the game.</param>
    /// <param name="wide">Narrower below 1.</param>
    /// <param name="fat">Added to each stroke's edge.</param>
    public FontFace(string font, float wide = 1, float fat = 0) : this(Open(font), wide, fat)
    {
    }

    private FontFace(SKTypeface? typeface, float wide, float fat)
    {
        (this.typeface, Wide, Fat) = (typeface, wide, fat);
        Array.Fill(plainWidths, 0.55f);
        if (typeface is null)
            return;
        string all = string.Concat(Enumerable.Range(0, 128).Select(i => (char)Math.Max(i, 32)));
        probe = Sized(Em);
        ushort[] glyphs = probe.GetGlyphs(all);
        float[] widths = probe.GetGlyphWidths(glyphs);
        for (int i = 32; i < 128; i++)
            (plainGlyphs[i], plainWidths[i]) = (glyphs[i], widths[i] / Em * wide);
    }

    /// <summary>Tells its letters from those of all others, from one start of the game to the next.</summary>
    internal string Name => typeface is null ? "" : FormattableString.Invariant($"{typeface.FamilyName} {typeface.FontWeight} {Wide}");
    public float Wide { get; }
    public float Fat { get; }

    /// <summary>The height of capitals.</summary>
    public const float Capitals = 0.711f;

    /// <summary>Of what every keyboard has, without the blank.</summary>
    internal ReadOnlySpan<ushort> PlainLetters => plainGlyphs.AsSpan('!', '~' - '!' + 1);
    internal float SpaceWidth => plainWidths[' '];

    internal bool TryPlain(char c, out ushort glyph, out float width)
    {
        if (c == '\u00a0')
            c = ' ';
        (glyph, width) = c < 128 ? (plainGlyphs[c], plainWidths[c]) : default;
        return c < 128;
    }

    /// <summary>The outline of one letter at that size, y down; none for blanks.</summary>
    internal SKPath? Outline(ushort glyph, float size)
    {
        if (typeface is null)
            return null;
        using SKFont font = Sized(size);
        using SKPath? path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
            return null;
        SKPath made = new();
        path.Transform(SKMatrix.CreateScale(Wide, 1), made);
        return made;
    }

    internal ShapedWord Shape(ReadOnlySpan<char> word, bool rightToLeft)
    {
        // Worlds on other threads, such as those of tests, share the fonts.
        lock (words)
        {
            Dictionary<string, ShapedWord> known = rightToLeft ? rightToLeftWords : words;
            if (known.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(word, out ShapedWord? shaped))
                return shaped;
            if (known.Count >= MostWords)
                known.Clear();
            string text = word.ToString();
            return known[text] = Covering(text).ShapeHere(text, rightToLeft);
        }
    }

    private ShapedWord ShapeHere(string text, bool rightToLeft)
    {
        if (typeface is null)
            return new ShapedWord(this, [], [], [], [], text.Length * 0.55f);
        using Buffer buffer = new();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        // Several faces may lean on this one at a time.
        lock (typeface)
            (shaper ??= MakeShaper(typeface)).Shape(buffer);
        ReadOnlySpan<GlyphInfo> infos = buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = buffer.GetGlyphPositionSpan();
        ushort[] glyphs = new ushort[infos.Length];
        float[] x = new float[infos.Length], y = new float[infos.Length];
        int[] letters = new int[infos.Length];
        float at = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            (glyphs[i], letters[i]) = ((ushort)infos[i].Codepoint, (int)infos[i].Cluster);
            (x[i], y[i]) = ((at + places[i].XOffset) / Em * Wide, (float)places[i].YOffset / Em);
            at += places[i].XAdvance;
        }
        return new ShapedWord(this, glyphs, x, y, letters, at / Em * Wide);
    }

    /// <summary>This face, or one of the system's that has the letters this one lacks.</summary>
    private FontFace Covering(string text)
    {
        if (probe is null)
            return this;
        foreach (System.Text.Rune letter in text.EnumerateRunes())
        {
            if (probe.ContainsGlyph(letter.Value) || System.Text.Rune.IsControl(letter) || letter.Value is >= 0x200b and <= 0x200f or 0xfe0f)
                continue;
            lock (Fallbacks)
            {
                if (Fallbacks.Find(f => f.probe!.ContainsGlyph(letter.Value)) is { } known)
                    return known;
                if (SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, letter.Value) is not { } found)
                    return this;
                FontFace made = new(found, 1, found.FontWeight >= 600 ? 0 : 0.03f);
                Fallbacks.Add(made);
                return made;
            }
        }
        return this;
    }

    private SKFont Sized(float size) => new(typeface!, size) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };

    private static HarfBuzzSharp.Font MakeShaper(SKTypeface typeface)
    {
        using Blob blob = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using Face face = new(blob, index) { UnitsPerEm = typeface.UnitsPerEm };
        HarfBuzzSharp.Font font = new(face);
        font.SetScale(Em, Em);
        font.SetFunctionsOpenType();
        return font;
    }

    private static SKTypeface? Open(string font)
    {
        using Stream stream = typeof(FontFace).Assembly.GetManifestResourceStream($"{font}.ttf") ?? throw new FormatException($"no font '{font}' ships with the game");
        try
        {
            using SKData data = SKData.Create(stream);
            return SKTypeface.FromData(data);
        }
        catch (Exception e) when (e is DllNotFoundException or TypeInitializationException)
        {
            Log.Warn($"text can't be measured here: {e.InnerException?.Message ?? e.Message}");
            return null;
        }
    }
}
