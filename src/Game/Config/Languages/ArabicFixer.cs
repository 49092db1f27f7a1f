namespace Windage.Config.Languages;

/// <summary>
/// Prepares Arabic texts as readers expect them. Labels join the letters and run from the right by themselves; this takes care of vowel
/// marks, digits and alignment.
/// </summary>
public static class ArabicFixer
{
    private const char FirstMark = '\u064b', LastMark = '\u0652', SmallAlef = '\u0670';

    /// <summary>The plain text for everybody else.</summary>
    public static void FixText(Label label, string content)
    {
        bool isArabic = PlayerLanguage.Current == SystemLanguage.Arabic;
        if (isArabic)
            label.Align = Align.Right;
        label.Text = isArabic ? Fix(content, showTashkeel: false, useHinduNumbers: false) : content;
    }

    public static string Fix(string text) => Fix(text, showTashkeel: false, useHinduNumbers: true);

    /// <summary>Where the text as a whole runs from the left, its Latin words keep their digits.</summary>
    public static string Fix(string text, bool rightToLeft) =>
        rightToLeft ? Fix(text) : string.Join(' ', text.Split(' ').Select(static word => IsLatin(word) ? word : Fix(word)));

    /// <param name="showTashkeel">Keeps the vowel marks, which only learners need.</param>
    /// <param name="useHinduNumbers">Writes ٣ for 3.</param>
    public static string Fix(string text, bool showTashkeel, bool useHinduNumbers)
    {
        Span<char> letters = text.Length <= 256 ? stackalloc char[text.Length] : new char[text.Length];
        int length = 0;
        foreach (char c in text)
        {
            if (!showTashkeel && c is >= FirstMark and <= LastMark or SmallAlef)
                continue;
            letters[length++] = useHinduNumbers && char.IsAsciiDigit(c) ? (char)('\u0660' + (c - '0')) : c;
        }
        return new string(letters[..length]);
    }

    // Arabic knows no small letters.
    private static bool IsLatin(string word) => word.Length > 0 && char.IsLower(char.ToLowerInvariant(word[word.Length / 2]));
}
