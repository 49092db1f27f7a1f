namespace Windage.ContentTool.Checks;

/// <summary>Names that differ only by letter case: one of the two could never be loaded.</summary>
internal sealed class FileNames : IContentCheck
{
    public void Run(Report report)
    {
        foreach (var (first, second) in report.Content.Clashes)
            report.Add($"content/{second}", 1, $"differs from {first} only by letter case");
    }
}
