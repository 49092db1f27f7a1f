using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Text;

/// <summary>Takes "[gold]..[/]" and "[:coin]" out of a text and remembers them beside the plain letters. Large numbers get their groups of three here, whoever wrote them.</summary>
public sealed class Markup
{
    /// <summary>Stands in the plain text where an icon goes.</summary>
    public const char IconMark = '\ufffc';

    private readonly List<(int From, Color? Color)> colors = [];
    private readonly List<(int At, Sprite? Sprite)> icons = [];
    private char[] plain = new char[64];
    private int length;

    public ReadOnlySpan<char> Plain => plain.AsSpan(0, length);

    /// <param name="asTyped">Figures have no groups: it may be a name.</param>
    public void Read(ReadOnlySpan<char> text, bool capitals = false, bool asTyped = false)
    {
        colors.Clear();
        icons.Clear();
        length = 0;
        // Each third figure may bring a mark.
        if (plain.Length < text.Length * 2)
            plain = new char[text.Length * 3];
        char group = Words.GroupMark();
        bool dotted = capitals && Words.KeepsDotOfI();
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '[' && text[i..].IndexOf(']') is > 1 and var end && Take(text.Slice(i + 1, end - 1)))
                i += end;
            else if (text[i] == '\\' && i + 1 < text.Length && text[i + 1] == 'n')
                (plain[length++], i) = ('\n', i + 1);
            else if (!asTyped && char.IsAsciiDigit(text[i]))
                i += TakeNumber(text, i, group) - 1;
            else if (!asTyped && text[i] == ',' && i > 0 && char.IsAsciiDigit(text[i - 1]) && FiguresAt(text, i + 1) == 3)
                plain[length++] = group;
            else if (text[i] != '\r')
                plain[length++] = capitals && !IsTimes(text, i) ? Capital(text[i], dotted) : text[i];
        }
    }

    /// <summary>Its figures, which it gives the number of. Names, times and what follows a decimal point have no groups.</summary>
    private int TakeNumber(ReadOnlySpan<char> text, int from, char group)
    {
        int count = FiguresAt(text, from);
        bool isAmount = count > 3 && (from == 0 || !(text[from - 1] is '.' or ':' or '#' or '_' || (char.IsUpper(text[from - 1]) || char.IsLower(text[from - 1])) && text[from - 1] is not ('x' or 'X')));
        for (int i = 0; i < count; i++)
        {
            if (isAmount && i > 0 && (count - i) % 3 == 0)
                plain[length++] = group;
            plain[length++] = text[from + i];
        }
        return count;
    }

    private static int FiguresAt(ReadOnlySpan<char> text, int from)
    {
        int end = from;
        while (end < text.Length && char.IsAsciiDigit(text[end]))
            end++;
        return end - from;
    }

    /// <summary>The same text in capitals; the names of colours and icons stay.</summary>
    public static string InCapitals(string text) => string.Create(text.Length, text, static (made, from) =>
    {
        bool dotted = Words.KeepsDotOfI(), inName = false;
        for (int i = 0; i < from.Length; i++)
        {
            inName = from[i] == '[' || inName && from[i] != ']';
            made[i] = inName || IsTimes(from, i) ? from[i] : Capital(from[i], dotted);
        }
    });

    /// <summary>The sign in "x3", which is no letter.</summary>
    private static bool IsTimes(ReadOnlySpan<char> text, int at) =>
        text[at] == 'x' && at + 1 < text.Length && char.IsAsciiDigit(text[at + 1]) && (at == 0 || !char.IsLetterOrDigit(text[at - 1]));

    private static char Capital(char letter, bool dotted) => dotted && letter == 'i' ? 'İ' : char.ToUpperInvariant(letter);

    public Color? ColorAt(int letter)
    {
        Color? color = null;
        foreach (var (from, set) in colors)
        {
            if (from > letter)
                break;
            color = set;
        }
        return color;
    }

    /// <summary>Whether the colour changes at this letter.</summary>
    public bool TurnsAt(int letter)
    {
        foreach (var (from, _) in colors)
            if (from == letter)
                return true;
        return false;
    }

    public Sprite? IconAt(int letter)
    {
        foreach (var (at, sprite) in icons)
            if (at == letter)
                return sprite;
        return null;
    }

    private bool Take(ReadOnlySpan<char> word)
    {
        if (word is "/")
            colors.Add((length, null));
        else if (word[0] == ':')
        {
            icons.Add((length, Sprite.Named(word[1..])));
            plain[length++] = IconMark;
        }
        else if (TextStyles.TryColor(word, out Color color))
            colors.Add((length, color));
        else
            return false;
        return true;
    }
}
