using System.Globalization;

namespace Windage.Modes;

internal static class ModeTables
{
    /// <summary>The numbers of "3:1:20"; none when one of them isn't a number.</summary>
    public static int[] Numbers(string text)
    {
        string[] parts = text.Split(':');
        int[] numbers = new int[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return [];
        return numbers;
    }
}
