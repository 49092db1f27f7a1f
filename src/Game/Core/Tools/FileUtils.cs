using System.Text.RegularExpressions;

namespace Windage.Core.Tools;

/// <summary>Searches in folders. What can't be read, or isn't there, adds nothing.</summary>
public static class FileUtils
{
    /// <summary>In all folders below too; the pattern has * and ?.</summary>
    public static void searchAllFiles(string folder, string pattern, List<string> found) =>
        Search(found, () => Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories));

    /// <summary>Files of the folder itself whose names hold a match.</summary>
    public static void searchMatchedFiles(string folder, string expression, List<string> found) =>
        Search(found, () => Matching(Directory.EnumerateFiles(folder), expression));

    public static void searchMatchedDirectory(string folder, string expression, List<string> found) =>
        Search(found, () => Matching(Directory.EnumerateDirectories(folder), expression));

    private static IEnumerable<string> Matching(IEnumerable<string> paths, string expression) =>
        paths.Where(path => Regex.IsMatch(Path.GetFileName(path), expression));

    private static void Search(List<string> found, Func<IEnumerable<string>> search)
    {
        try
        {
            foreach (string path in search())
                found.Add(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Info($"search ended: {e.Message}");
        }
    }
}
