using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Text;

/// <summary>
/// Sets text: letters to words, words to lines, each line in reading order. One a thread; it keeps its lists, so setting makes no garbage
/// once a word is known.
/// </summary>
internal sealed class TextSetter
{
    /// <summary>Has no width: where a long path, say, may go on in the next line.</summary>
    public const char MayEndLine = '\u200b';

    private const float IconWidth = 1.15f, SmallestFit = 0.3f;

    [ThreadStatic] private static TextSetter? here;
    public static TextSetter Here => here ??= new TextSetter();

    private enum Kind : byte { Word, Blank, Icon, NewLine }

    /// <summary>Letters that stay together: a word, or a part of one that has a look or direction of its own. Widths are in em.</summary>
    private struct Piece
    {
        public Kind Kind;
        public int From, Length;
        public float Width;
        public byte Level;

        /// <summary>A line may end before it.</summary>
        public bool MayBreak;

        /// <summary>None for plain figures, which need no shaping.</summary>
        public ShapedWord? Shaped;
    }

    private readonly record struct Line(int From, int To, float Width);

    private readonly Markup markup = new();
    private readonly List<Piece> pieces = [];
    private readonly List<Line> lines = [];
    private readonly List<int> order = [];
    private byte[] levels = new byte[64];
    private TextStyle style = null!;
    private float size;

    /// <summary>Finds the lines. When it must fit, the size shrinks until all of it does.</summary>
    public (Vector2 Size, int Lines, float FontSize) Set(ReadOnlySpan<char> text, TextStyle style, float fontSize, Vector2 room, bool fit, bool asTyped)
    {
        (this.style, size) = (style, fontSize);
        markup.Read(text, style.Capitals, asTyped);
        Split();
        float wide = float.IsNaN(room.X) ? float.MaxValue : room.X;
        if (!fit)
        {
            Break(wide / size);
            Balance();
            return (Extent(), lines.Count, size);
        }
        // Where only one line has room, the words stay on it.
        float high = float.IsNaN(room.Y) ? float.MaxValue : room.Y;
        while (true)
        {
            bool wraps = high >= size * (style.Line + FontFace.Capitals);
            Break(wraps ? wide / size : float.MaxValue);
            Vector2 needed = Extent();
            if (needed.X <= wide + 0.5f && needed.Y <= Math.Max(high, size) || size <= fontSize * SmallestFit)
            {
                Balance();
                return (needed, lines.Count, size);
            }
            size *= wraps ? 0.94f : Math.Clamp(wide / needed.X, 0.5f, 0.98f);
        }
    }

    private Vector2 Extent() => new Vector2(Widest(), (lines.Count - 1) * style.Line + FontFace.Capitals * 1.25f) * size;

    private float Widest()
    {
        float widest = 0;
        foreach (Line line in lines)
            widest = Math.Max(widest, line.Width);
        return widest;
    }

    /// <summary>A last line of a letter or two looks lost: as many lines, but about equally long.</summary>
    private void Balance()
    {
        float enough = Widest(), tooNarrow = enough / 2;
        if (lines.Count < 2 || lines[^1].Width > tooNarrow)
            return;
        int count = lines.Count;
        for (int i = 0; i < 6; i++)
        {
            float tried = (enough + tooNarrow) / 2;
            Break(tried);
            (enough, tooNarrow) = lines.Count > count ? (enough, tried) : (tried, tooNarrow);
        }
        Break(enough);
    }

    private void Split()
    {
        pieces.Clear();
        ReadOnlySpan<char> text = markup.Plain;
        if (levels.Length < text.Length)
            levels = new byte[text.Length * 2];
        Span<byte> found = levels.AsSpan(0, text.Length);
        if (Bidi.HasRightToLeft(text))
            Bidi.FindLevels(text, found);
        else
            found.Clear();

        bool mayBreak = false;
        for (int i = 0; i < text.Length;)
        {
            Kind kind = KindOf(text[i]);
            int end = i + 1;
            if (kind is Kind.Word && !StandsAlone(text[i]))
                while (end < text.Length && KindOf(text[end]) == Kind.Word && found[end] == found[i] && !StandsAlone(text[end]) && !BeginsSyllable(text[end]) && !markup.TurnsAt(end))
                    end++;
            else if (kind is Kind.Blank)
                while (end < text.Length && KindOf(text[end]) == Kind.Blank)
                    end++;
            Piece piece = new() { Kind = kind, From = i, Length = end - i, Level = found[i], MayBreak = mayBreak || BeginsSyllable(text[i]) || StandsAlone(text[i]) && !ClosesPhrase(text[i]) };
            piece.Width = kind switch { Kind.Icon => IconWidth, Kind.NewLine => 0, Kind.Blank => text[i] == MayEndLine ? 0 : style.Face.SpaceWidth * piece.Length, _ => WidthOf(text[i..end], ref piece) };
            pieces.Add(piece);
            mayBreak = kind is Kind.Blank || kind == Kind.Word && StandsAlone(text[i]);
            i = end;
        }
    }

    private float WidthOf(ReadOnlySpan<char> word, ref Piece piece)
    {
        if (word.ContainsAnyExcept("0123456789.,:+-/%\u00a0"))
        {
            piece.Shaped = style.Face.Shape(word, (piece.Level & 1) == 1);
            return piece.Shaped.Width + style.Track * piece.Shaped.Glyphs.Length;
        }
        float width = style.Track * word.Length;
        foreach (char c in word)
        {
            style.Face.TryPlain(c, out _, out float own);
            width += own;
        }
        return width;
    }

    private static Kind KindOf(char c) => c switch { '\n' => Kind.NewLine, Markup.IconMark => Kind.Icon, '\u00a0' => Kind.Word, MayEndLine => Kind.Blank, _ => char.IsWhiteSpace(c) ? Kind.Blank : Kind.Word };

    /// <summary>Chinese, Japanese and Korean: each letter may begin a line.</summary>
    private static bool StandsAlone(char c) => c is >= '\u2e80' and <= '\u9fff' or >= '\uac00' and <= '\ud7af' or >= '\uf900' and <= '\ufaff' or >= '\uff00' and <= '\uffef';

    /// <summary>Thai and Lao write no blanks between words, but these vowels always come first.</summary>
    private static bool BeginsSyllable(char c) => c is >= '\u0e40' and <= '\u0e44' or >= '\u0ec0' and <= '\u0ec4';

    private static bool ClosesPhrase(char c) => c is '。' or '、' or '，' or '．' or '！' or '？' or '」' or '』' or '）' or '】' or 'ー' or '：' or '；';

    private void Break(float room)
    {
        lines.Clear();
        int from = 0, lastBreak = -1;
        float width = 0, widthAtBreak = 0;
        for (int i = 0; i < pieces.Count; i++)
        {
            Piece piece = pieces[i];
            if (piece.Kind == Kind.NewLine)
            {
                End(i, width);
                (from, width, lastBreak) = (i + 1, 0, -1);
                continue;
            }
            if (piece.MayBreak && i > from)
                (lastBreak, widthAtBreak) = (i, width);
            width += piece.Width;
            if (width <= room + 0.001f || piece.Kind == Kind.Blank || lastBreak <= from)
                continue;
            End(lastBreak, widthAtBreak);
            (from, width) = (lastBreak, width - widthAtBreak);
            lastBreak = -1;
        }
        End(pieces.Count, width);

        void End(int to, float wide)
        {
            while (to > from && pieces[to - 1].Kind == Kind.Blank)
                wide -= pieces[--to].Width;
            lines.Add(new Line(from, to, wide));
        }
    }

    /// <summary>Puts the letters of the last text set into a block.</summary>
    public void Place(TextBlock block, float room, float side)
    {
        // The capitals are centred, not the font's own box: that is what the eye measures.
        float y = ((lines.Count - 1) * style.Line - FontFace.Capitals) / 2 * size;
        foreach (Line line in lines)
        {
            float x = (room - line.Width * size) * side - room / 2;
            Order(line);
            foreach (int i in order)
            {
                Piece piece = pieces[i];
                if (piece.Kind == Kind.Icon)
                    block.Add(new PlacedGlyph { Icon = markup.IconAt(piece.From), Letter = piece.From, X = x, Y = y, Right = x + piece.Width * size });
                else if (piece.Kind == Kind.Word)
                    PlaceWord(block, piece, x, y);
                x += piece.Width * size;
            }
            y -= style.Line * size;
        }
    }

    private void PlaceWord(TextBlock block, in Piece piece, float x, float y)
    {
        Color? color = markup.ColorAt(piece.From);
        if (piece.Shaped is { } word)
        {
            for (int i = 0; i < word.Glyphs.Length; i++)
            {
                float left = x + (word.X[i] + i * style.Track) * size, next = i + 1 < word.Glyphs.Length ? word.X[i + 1] : word.Width;
                block.Add(new PlacedGlyph
                {
                    Face = word.Face, Glyph = word.Glyphs[i], Letter = piece.From + word.Letters[i], Color = color,
                    X = left, Y = y + word.Y[i] * size, Right = x + (next + i * style.Track) * size,
                });
            }
            return;
        }
        ReadOnlySpan<char> figures = markup.Plain.Slice(piece.From, piece.Length);
        for (int i = 0; i < figures.Length; i++)
        {
            style.Face.TryPlain(figures[i], out ushort glyph, out float width);
            float right = x + (width + style.Track) * size;
            block.Add(new PlacedGlyph { Face = style.Face, Glyph = glyph, Letter = piece.From + i, X = x, Y = y, Right = right, Color = color });
            x = right;
        }
    }

    /// <summary>From the left, as they are read: runs of the higher levels are turned round first.</summary>
    private void Order(Line line)
    {
        order.Clear();
        int highest = 0;
        for (int i = line.From; i < line.To; i++)
        {
            order.Add(i);
            highest = Math.Max(highest, pieces[i].Level);
        }
        for (int level = highest; level > 0; level--)
        {
            for (int i = 0; i < order.Count; i++)
            {
                int end = i;
                while (end < order.Count && pieces[order[end]].Level >= level)
                    end++;
                if (end - i > 1)
                    order.Reverse(i, end - i);
                i = Math.Max(i, end - 1);
            }
        }
    }
}
