/*
 * Gives each char of a text a level, which TextSetter uses to part words, pick their shaping
 * direction and reverse runs. FindLevels sorts the chars into classes with ClassOf, takes the
 * paragraph's side from them, lets ResolveNumbers and then ResolveNeutrals rewrite the classes in
 * place, and reads the levels off what remains. The classes lie in a list kept for each thread, so
 * repeated calls reuse its memory.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Windage.Engine.Text;

/// <summary>
/// Which way each letter of a paragraph runs, by the Unicode bidirectional algorithm without explicit embeddings: even levels run from
/// left to right, odd ones from right to left.
/// </summary>
public static class Bidi
{
    /// <summary>
    /// Once both passes have run, only L, R, EN and AN are left.
    /// </summary>
    private enum Class : byte { L, R, AL, EN, AN, ES, ET, CS, NSM, WS, ON }

    /// <summary>
    /// Without an initializer, since that would run on one thread only; FindLevels makes the list
    /// where it is missing.
    /// </summary>
    [ThreadStatic] private static List<Class>? scratch;

    /// <summary>Cheap: whether a text needs any of this.</summary>
    public static bool HasRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (char c in text)
            if (c >= '\u0590' && (c <= '\u08ff' || c is >= '\ufb1d' and <= '\ufdff' or >= '\ufe70' and <= '\ufefc'))
                return true;
        return false;
    }

    /// <summary>Fills one level for each letter and gives the paragraph's own, which its first strong letter decides.</summary>
    public static int FindLevels(ReadOnlySpan<char> text, Span<byte> levels)
    {
        List<Class> list = scratch ??= [];
        list.Clear();
        foreach (char c in text)
            list.Add(ClassOf(c));
        // A view into the list itself: adding to the list while this is in use could leave it
        // pointing at old memory.
        Span<Class> kinds = CollectionsMarshal.AsSpan(list);
        // Digits decide nothing: "12" before a Hebrew word still gives 1. With no strong letter at
        // all it is 0.
        int strong = kinds.IndexOfAny(Class.L, Class.R, Class.AL), paragraph = strong >= 0 && kinds[strong] != Class.L ? 1 : 0;
        Class side = paragraph == 1 ? Class.R : Class.L;

        // Numbers come first, because separators and signs that join no number become ON there and
        // are settled as neutrals afterwards.
        ResolveNumbers(kinds, side);
        ResolveNeutrals(kinds, side);
        // For 'a', a Hebrew letter, a blank and "12", the paragraph is 0 and the levels are 0, 1,
        // 1, 2, 2. In a paragraph of 1, both L and numbers get 2.
        for (int i = 0; i < kinds.Length; i++)
            levels[i] = (byte)(paragraph + (kinds[i], paragraph) switch
            {
                (Class.L, 0) or (Class.R, 1) => 0,
                (Class.L, _) or (Class.R, _) => 1,
                (_, 0) => 2,
                _ => 1,
            });
        return paragraph;
    }

    /// <summary>
    /// The loops depend on their order: digits must have their final kind before separators compare
    /// neighbours, and separators must be joined before signs look for a number.
    /// </summary>
    private static void ResolveNumbers(Span<Class> kinds, Class side)
    {
        Class strong = side, before = side;
        for (int i = 0; i < kinds.Length; i++)
        {
            ref Class kind = ref kinds[i];
            // A mark takes the class already resolved for the char before it, or the paragraph's
            // side at the start.
            if (kind == Class.NSM)
                kind = before;
            if (kind is Class.L or Class.R or Class.AL)
                strong = kind;
            else if (kind == Class.EN && strong == Class.AL)
                kind = Class.AN;
            before = kind;
        }
        // A single separator between two numbers of a kind belongs to them; signs next to a number do too.
        for (int i = 1; i + 1 < kinds.Length; i++)
            if (kinds[i] is Class.ES or Class.CS && kinds[i - 1] == kinds[i + 1] && (kinds[i - 1] == Class.EN || kinds[i - 1] == Class.AN && kinds[i] == Class.CS))
                kinds[i] = kinds[i - 1];
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Class.ET)
                continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Class.ET)
                end++;
            // The whole run goes one way: both signs of "$$5" become EN, while a lone "%" between
            // letters becomes ON.
            bool beside = i > 0 && kinds[i - 1] == Class.EN || end < kinds.Length && kinds[end] == Class.EN;
            kinds[i..end].Fill(beside ? Class.EN : Class.ON);
            i = end - 1;
        }
        // AL turns into R only now, as the first loop had to tell the two apart. Digits after L
        // become L, so "abc 12" stays at level 0 throughout in a left-to-right paragraph.
        strong = side;
        for (int i = 0; i < kinds.Length; i++)
        {
            ref Class kind = ref kinds[i];
            if (kind is Class.ES or Class.CS or Class.WS)
                kind = Class.ON;
            else if (kind == Class.AL)
                kind = Class.R;
            if (kind is Class.L or Class.R)
                strong = kind;
            else if (kind == Class.EN && strong == Class.L)
                kind = Class.L;
        }
    }

    /// <summary>Spaces and marks go with their neighbours where both agree, else with the paragraph. Numbers count as right to left here.</summary>
    private static void ResolveNeutrals(Span<Class> kinds, Class side)
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Class.ON)
                continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Class.ON)
                end++;
            // The text's ends count as the paragraph's side.
            Class left = i == 0 ? side : Side(kinds[i - 1]), right = end == kinds.Length ? side : Side(kinds[end]);
            kinds[i..end].Fill(left == right ? left : side);
            i = end - 1;
        }
        static Class Side(Class kind) => kind == Class.L ? Class.L : Class.R;
    }

    /// <summary>
    /// Looks at single chars, so each half of a surrogate pair is neutral.
    /// </summary>
    private static Class ClassOf(char c)
    {
        if (c < 128)
            return c switch
            {
                >= '0' and <= '9' => Class.EN,
                >= 'a' and <= 'z' or >= 'A' and <= 'Z' => Class.L,
                '+' or '-' => Class.ES,
                '#' or '$' or '%' => Class.ET,
                ',' or '.' or '/' or ':' => Class.CS,
                <= ' ' => Class.WS,
                _ => Class.ON,
            };
        // Marks are tested before the ranges below, which would otherwise make Arabic vowel signs
        // AL.
        UnicodeCategory category = CharUnicodeInfo.GetUnicodeCategory(c);
        if (category is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
            return Class.NSM;
        // The first match wins: digits stand before the Arabic ranges that contain them, and those
        // before the wider range for R.
        return c switch
        {
            >= '\u0660' and <= '\u0669' or '\u066b' or '\u066c' => Class.AN,
            >= '\u06f0' and <= '\u06f9' => Class.EN,
            >= '\u0600' and <= '\u07bf' or >= '\u08a0' and <= '\u08ff' or >= '\ufb50' and <= '\ufdff' or >= '\ufe70' and <= '\ufefc' => Class.AL,
            >= '\u0590' and <= '\u08ff' or >= '\ufb1d' and <= '\ufb4f' => Class.R,
            '\u00a0' or '\u202f' => Class.CS,
            '\u00b0' or '\u2212' or '\u2030' => Class.ET,
            _ => category switch
            {
                UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator => Class.WS,
                UnicodeCategory.CurrencySymbol => Class.ET,
                UnicodeCategory.Surrogate or UnicodeCategory.PrivateUse => Class.ON,
                <= UnicodeCategory.OtherNumber => Class.L,
                _ => Class.ON,
            },
        };
    }
}
