namespace Windage.Services.Loading;

/// <summary>Unpacks archives.</summary>
public static class UnZipClass
{
    /// <summary>False when an entry is damaged, could not be written, or would have gone elsewhere; the others are there all the same.</summary>
    /// <param name="exclude">A folder that is left out of the entries' names.</param>
    public static bool UnZip(string archive, string target, string? exclude = null)
    {
        List<string> problems = Unpacker.Unpack(archive, target, exclude ?? "");
        problems.ForEach(Log.Error);
        return problems.Count == 0;
    }
}
