using System.IO.Compression;
using System.Text;
using Windage.DevTools.Tools;

namespace Windage.DevTools.Scenes;

/// <summary>
/// Reads the pack of settings "2.res" of this data folder (--data) and writes what is in it to .build/reports/config.txt. Without one it packs the
/// game's own settings first.
/// </summary>
[TestScene("Service/Settings pack")]
public sealed class DecryptConfig : Component
{
    private const int Shown = 45;

    private static string Phrase => Settings.Text("pack.phrase");

    protected override void OnStart()
    {
        Studio.Look(Object, default, 10);
        string pack = Path.Combine(AppFolders.Data, "2.res");
        if (!File.Exists(pack))
            File.WriteAllBytes(pack, Encryption.Pack(ZipOf("settings.txt", "groups.csv", "events.csv"), Phrase));
        string text = Path.Combine(CSVHelper.Folder, "config.txt");
        Label line = Studio.Buttons(Object), all = new SceneObject("Text", line.Object.Parent).Add<Label>();
        line.Text = DecryptGameConfig(pack, text);
        (all.Style, all.FontSize, all.Align, all.Tint) = ("small", 14, Align.Left, Color.White);
        all.Object.Rect!.SizeDelta = new Vector2(600, 1000);
        all.Text = File.Exists(text) ? string.Join('\n', File.ReadLines(text).Take(Shown)) : "";
    }

    /// <summary>Tells how it went. A pack that can't be read leaves the text as it was.</summary>
    public static string DecryptGameConfig(string pack, string text)
    {
        if (Encryption.ProcessDecryption(File.ReadAllBytes(pack), Phrase) is not { } files)
            return $"{pack} is damaged, or has another phrase than pack.phrase in settings.txt";
        StringBuilder all = new();
        foreach (var (key, file) in files)
            all.Append(key).Append('\t').Append(new StreamReader(file).ReadToEnd()).Append('\n');
        Directory.CreateDirectory(Path.GetDirectoryName(text)!);
        File.WriteAllText(text, all.ToString());
        return $"{string.Join(", ", files.Keys)}: see {Path.GetFileName(text)}";
    }

    private static byte[] ZipOf(params string[] names)
    {
        MemoryStream bytes = new();
        using (ZipArchive zip = new(bytes, ZipArchiveMode.Create))
            foreach (string name in names)
            {
                using Stream entry = zip.CreateEntry(name).Open();
                entry.Write(ContentFile.Read(Resources.Content.Find(name)!));
            }
        return bytes.ToArray();
    }
}
