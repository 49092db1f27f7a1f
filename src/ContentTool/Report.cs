using System.Text.RegularExpressions;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.ContentTool;

/// <summary>Collects what is wrong, as "file(line): problem" with paths below the content folder's parent.</summary>
public sealed partial class Report(ContentFolder content)
{
    private readonly SortedSet<string> lines = new(StringComparer.Ordinal);
    private readonly Lock gate = new();

    public ContentFolder Content { get; } = content;
    public IReadOnlyCollection<string> Lines => lines;

    /// <summary>Assets that code names already and that nobody has made yet. The game does without them, so they don't fail the check.</summary>
    public SortedSet<string> Missing { get; } = new(StringComparer.Ordinal);

    public void AddMissing(string asset) => Missing.Add(asset);

    public void Add(string file, int line, string problem) => Add($"{file}({line}): {problem}");

    public void Add(ContentException mistake) => Add(mistake.Message);

    /// <summary>Runs something that tells its troubles in the log, and takes them as mistakes of this file.</summary>
    public void Listen(string file, Action work)
    {
        foreach (LogLine line in Log.During(() =>
        {
            try
            {
                work();
            }
            catch (Exception e)
            {
                Log.Error(e.Message);
            }
        }))
        {
            if (line.Level != LogLevel.Info)
                Add(HasPlace().IsMatch(line.Text) ? line.Text : $"{file}(1): {line.Text.Replace(file + ": ", "")}");
        }
    }

    public void Add(string line)
    {
        string above = Path.GetDirectoryName(Content.Root) + Path.DirectorySeparatorChar;
        lock (gate)
            lines.Add(line.Replace(above, ""));
    }

    [GeneratedRegex(@"^[^\s:(]+\(\d+\): ")]
    private static partial Regex HasPlace();
}

/// <summary>One kind of thing that the content check looks after.</summary>
public interface IContentCheck
{
    void Run(Report report);
}
