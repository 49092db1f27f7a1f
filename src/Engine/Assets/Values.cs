/*
 * Converts text to a boxed value of a type known only at run time, through a chain of type tests
 * in TryParse. Vectors go through Numbers, colours through ParseColor, and arrays and lists
 * through TryParseList, which calls TryParse again for each word. Classes that none of the tests
 * claims, other than EngineObject types, count as assets and are loaded by name through Resources,
 * so parsing can read a file and write to the log. Text that doesn't fit gives false and a phrase
 * for what was expected.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Windage.Engine.Animation;
using Windage.Engine.Scene;
using Windage.Engine.Text;
using Windage.Engine.Ui;

namespace Windage.Engine.Assets;

/// <summary>Turns the texts of content files into values of a member's type.</summary>
public static class Values
{
    /// <summary>
    /// Looked up by name alone, so each must stay the only public method of its name in Resources:
    /// with an overload GetMethod throws, and this class can't initialise.
    /// </summary>
    private static readonly MethodInfo LoadAsset = typeof(Resources).GetMethod(nameof(Resources.Load))!, AssetExists = typeof(Resources).GetMethod(nameof(Resources.Exists))!;

    /// <summary>
    /// TryParse makes no value of such a type: it skips the asset branch for them and ends in
    /// false.
    /// </summary>
    public static bool IsReference(Type type) => type.IsAssignableTo(typeof(EngineObject));

    /// <summary>The value, or a message that says what was expected.</summary>
    public static bool TryParse(Type type, string text, out object? value, out string expected)
    {
        (value, expected) = (null, "");
        // A boxed float? is a boxed float, so a nullable type needs no branch of its own.
        Type plain = Nullable.GetUnderlyingType(type) ?? type;
        // Strings, arrays and lists are classes too, so their tests must come before the asset
        // branch. In each branch up to the lists, null means that the text didn't fit. Spaces in
        // an enum text become commas, so "A B" combines two flags. A single number fills a whole
        // vector; "1,2" gives (1, 2, 0) as Vector3 but (1, 2, 1, 2) as Vector4.
        if (plain == typeof(string))
            value = text;
        else if (plain == typeof(float))
            value = Number(text, out float f) ? f : null;
        else if (plain == typeof(double))
            value = double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double d) && double.IsFinite(d) ? d : null;
        else if (plain == typeof(int))
            value = int.TryParse(text, CultureInfo.InvariantCulture, out int i) ? i : null;
        else if (plain == typeof(long))
            value = long.TryParse(text, CultureInfo.InvariantCulture, out long l) ? l : null;
        else if (plain == typeof(bool))
            value = text switch { "1" or "true" or "yes" => true, "0" or "false" or "no" => false, _ => null };
        else if (plain.IsEnum)
            value = Enum.TryParse(plain, text.Replace(' ', ','), ignoreCase: true, out object? e) ? e : null;
        else if (plain == typeof(Vector2))
            value = Numbers(text) switch { [var x] => new Vector2(x), [var x, var y] => new Vector2(x, y), _ => null };
        else if (plain == typeof(Vector3))
            value = Numbers(text) switch { [var x] => new Vector3(x), [var x, var y] => new Vector3(x, y, 0), [var x, var y, var z] => new Vector3(x, y, z), _ => null };
        else if (plain == typeof(Vector4))
            value = Numbers(text) switch { [var x] => new Vector4(x), [var x, var y] => new Vector4(x, y, x, y), [var x, var y, var z, var w] => new Vector4(x, y, z, w), _ => null };
        else if (plain == typeof(UiPlace))
            value = UiPlace.TryParse(text, out UiPlace place) ? place : null;
        else if (plain == typeof(TweenCurve))
            value = TweenCurve.TryParse(text, out TweenCurve curve) ? curve : null;
        else if (plain == typeof(Color))
            value = ParseColor(text, out Color c) ? c : null;
        else if (plain.IsArray || plain.IsGenericType && plain.GetGenericTypeDefinition() == typeof(List<>))
            return TryParseList(plain, text, out value, out expected);
        else if (plain.IsClass && !IsReference(plain))
        {
            // The type argument is known only now, hence reflection. If no kind is registered for
            // the class, the exception from Resources arrives wrapped in a
            // TargetInvocationException. Empty text is the one case where null counts as success.
            value = text.Length == 0 ? null : LoadAsset.MakeGenericMethod(plain).Invoke(null, [text]);
            expected = $"the name of a {plain.Name.ToLowerInvariant()}";
            // A broken one is no mistake of whoever names it.
            return text.Length == 0 || value is not null || AssetExists.MakeGenericMethod(plain).Invoke(null, [text]) is true;
        }
        if (value is null)
            expected = plain == typeof(TweenCurve) ? "an ease, or keys such as 0:0 .4:1.2 1:1" : plain.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(plain))}" : $"a {plain.Name.ToLowerInvariant()}";
        return value is not null;
    }

    /// <summary>"gold", "#F80" or "gold/40": the number is percent of alpha.</summary>
    public static bool ParseColor(string text, out Color color)
    {
        int slash = text.IndexOf('/');
        string name = slash < 0 ? text : text[..slash];
        // Names from TextStyles win over what Color itself can read.
        if (!TextStyles.TryColor(name, out color) && !Color.TryParse(name, out color))
            return false;
        if (slash < 0)
            return true;
        if (!Number(text.AsSpan(slash + 1), out float percent))
            return false;
        // Scales the alpha that the colour already has: "/40" leaves 0.4 of it.
        color = color.WithAlpha(color.A * percent / 100);
        return true;
    }

    /// <summary>A number that one can reckon with: "NaN" and "Infinity" are none.</summary>
    public static bool Number(ReadOnlySpan<char> text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    /// <summary>
    /// Null if any word is no finite number. Empty text splits into one empty word, so it gives
    /// null too, and no vector pattern in TryParse matches that.
    /// </summary>
    private static float[]? Numbers(string text)
    {
        string[] words = text.Split(',');
        float[] numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
            if (!Number(words[i], out numbers[i]))
                return null;
        return numbers;
    }

    private static bool TryParseList(Type type, string text, out object? value, out string expected)
    {
        Type item = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        // Vectors use commas inside, so "0,0; 10,5" is two Vector2 items. Without the length test,
        // empty text would be one empty word instead of an empty list.
        string[] words = text.Length == 0 ? [] : text.Split(item == typeof(Vector2) || item == typeof(Vector3) || item == typeof(Vector4) ? ';' : ',', StringSplitOptions.TrimEntries);
        IList list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        value = null;
        expected = "";
        foreach (string word in words)
        {
            // The first bad word fails the whole list, with value still null and the item's own
            // phrase in expected.
            if (!TryParse(item, word, out object? one, out expected))
                return false;
            list.Add(one);
        }
        if (!type.IsArray)
        {
            value = list;
            return true;
        }
        // An array member needs the exact element type, and the list already holds the items
        // unboxed in that type, so they can be copied straight over.
        Array array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        value = array;
        return true;
    }
}
