using Windage.DevTools.Editing;

namespace Windage.Tests.Editing;

/// <summary>Has a copy of the tables, which the editors change instead of the real ones.</summary>
public abstract class EditorTest : GameTest
{
    protected readonly string folder = Directory.CreateTempSubdirectory("windage-tables-").FullName;

    protected EditorTest()
    {
        foreach (string file in Directory.GetFiles(Path.Combine(Resources.Content.Root, "tables"), "*.csv"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        LevelEditor.Folder.Value = folder;
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
