using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>Reads every file of one kind of asset as the game does.</summary>
internal sealed class Files<T>(string folder, string extension) : IContentCheck where T : class
{
    public void Run(Report report) => Parallel.ForEach(report.Content.Files, file =>
    {
        if (file.StartsWith(folder, StringComparison.OrdinalIgnoreCase) && file.EndsWith(extension, StringComparison.OrdinalIgnoreCase))
            report.Listen(report.Content.Find(file)!, () => Resources.Load<T>(file[folder.Length..^extension.Length]));
    });
}
