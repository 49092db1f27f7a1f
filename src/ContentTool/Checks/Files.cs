using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>Reads every file of one kind of asset as the game does.</summary>
internal sealed class Files<T>(string folder, string extension) : IContentCheck where T : class
{
    public void Run(Report report) => Parallel.ForEach(report.Content.NamesIn(folder, extension), name =>
        report.Listen(report.Content.Find($"{folder}/{name}{extension}")!, () => Resources.Load<T>(name)));
}
