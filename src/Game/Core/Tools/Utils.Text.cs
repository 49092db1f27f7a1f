using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Core.Tools;

public static partial class Utils
{
    /// <summary>24 hexadecimal digits: the time, then chance.</summary>
    public static string NewObjectId()
    {
        Span<byte> id = stackalloc byte[12];
        RandomNumberGenerator.Fill(id);
        System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(id, timestamp);
        // Two numbers that are never negative.
        id[4] &= 0x7F;
        id[8] &= 0x7F;
        return Convert.ToHexStringLower(id);
    }

    /// <summary>32 lower-case digits.</summary>
    public static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Three numbers between commas, ASCII or full-width ones; zero when one is missing or no number.</summary>
    public static Vector3 ToVector3(string text) => ReadVector(text, out bool isWhole, ',', '，') is var found && isWhole ? found : default;

    /// <summary>As many of the three numbers as can be read; the others are 0.</summary>
    public static Vector3 ReadVector(string? text, out bool isWhole, params char[] separators)
    {
        string[] parts = (text ?? "").Split(separators);
        Vector3 found = default;
        isWhole = true;
        for (int i = 0; i < 3; i++)
            if (i < parts.Length && float.TryParse(parts[i], CultureInfo.InvariantCulture, out float number))
                found[i] = number;
            else
                isWhole = false;
        return found;
    }

    /// <summary>The whole numbers of "3:1:20"; none when one of them isn't a number.</summary>
    public static int[] Numbers(string? text, char separator = ':')
    {
        string[] parts = (text ?? "").Split(separator);
        int[] numbers = new int[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return [];
        return numbers;
    }

    /// <summary>Digits and nothing else.</summary>
    public static bool isWholeNumber(string? text) => !string.IsNullOrEmpty(text) && !text.AsSpan().ContainsAnyExceptInRange('0', '9');

    public static bool checkJsonFormat(string? text) => text is ['{', .., '}'];

    /// <summary>The text without its first and last characters, as many as given.</summary>
    public static string Sub(string text, int left, int right) => text[left..^right];

    /// <summary>Throws when the flag is set, which means that something is missing.</summary>
    public static void Assert(bool flag, string message)
    {
        if (flag)
            throw new KitException($"obj is null.{message}");
    }
}
