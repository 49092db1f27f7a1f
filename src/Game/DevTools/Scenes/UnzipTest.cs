/*
 * Looks for the installed archive, then for the one that CopyOnInstall names, and unpacks what it
 * finds. The label lists the files, or says that there is no archive.
 */
using Windage.DevTools.Tools;

namespace Windage.DevTools.Scenes;

/// <summary>Unpacks the tables that the game has installed into .build/reports, as an installation does, and tells what came out.</summary>
[TestScene("Service/Unpack")]
public sealed class UnzipTest : Component
{
    protected override void OnStart()
    {
        Studio.Look(Object, default, 10);
        Label line = Studio.Buttons(Object);
        string archive = DeviceInfo.PersisitFullPath(TableWriter.ArchiveName), folder = Path.Combine(CSVHelper.Folder, "Unpacked");
        if (!File.Exists(archive))
            archive = new CopyOnInstall().Archive;
        if (!File.Exists(archive))
        {
            line.Text = $"The game has nothing to install: no {archive}";
            return;
        }
        bool isWhole = UnZipClass.UnZip(archive, folder, "ReadWritePath");
        // Files are listed even if the archive is damaged. Sizes are whole KB, rounded down: 1500
        // bytes show as 1, 900 as 0.
        line.Text = string.Join('\n', Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => $"{Path.GetRelativePath(folder, file)}: {new FileInfo(file).Length / 1024} KB").Prepend(isWhole ? archive : $"{archive} is damaged: see F1"));
    }
}
