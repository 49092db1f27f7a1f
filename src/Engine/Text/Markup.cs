using Windage.Engine.Assets;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Text;

/// <summary>Takes "[gold]..[/]" and "[:coin]" out of a text and remembers them beside the plain letters.</summary>
public sealed class Markup
{
    /// <summary>Stands in the plain text where an icon goes.</summary>
    public const char IconMark = '\ufffc';

    private readonly List<(int From, Color? Color)> colors = [];
    private readonly List<(int At, Sprite? Sprite)> icons = [];
    private char[] plain = new char[64];
    private int length;

    public ReadOnlySpan<char> Plain => plain.AsSpan(0, length);

    public void Read(ReadOnlySpan<char> text, bool capitals = false)
    {
        colors.Clear();
        icons.Clear();
        length = 0;
        if (plain.Length < text.Length)
            plain = new char[text.Length * 2];
        bool dotted = capitals && Words.KeepsDotOfI();
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '[' && text[i..].IndexOf(']') is > 1 and var end && Take(text.Slice(i + 1, end - 1)))
                i += end;
            else if (text[i] == '\\' && i + 1 < text.Length && text[i + 1] == 'n')
                (plain[length++], i) = ('\n', i + 1);
            else if (text[i] != '\r')
                plain[length++] = capitals ? Capital(text[i], dotted) : text[i];
        }
    }

    /// <summary>The same text in capitals; the names of colours and icons stay.</summary>
    public static string InCapitals(string text) => string.Create(text.Length, text, static (made, from) =>
    {
        bool dotted = Words.KeepsDotOfI(), inName = false;
        for (int i = 0; i < from.Length; i++)
        {
            inName = from[i] == '[' || inName && from[i] != ']';
            made[i] = inName ? from[i] : Capital(from[i], dotted);
        }
    });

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
