using System.IO.Compression;
using Windage.DevTools.Tools;
using Windage.Engine.Navigation;

namespace Windage.DevTools.Scenes;

/// <summary>
/// Targets that come in packs: each file target/NAME.ab of the data folder (--data) is opened as the game would, and stands here with its name. With no
/// pack there, some of the game's own targets are packed first, which shows how one is made.
/// </summary>
[TestScene("Service/Packs")]
public sealed class ReadAssetbundles : Component
{
    private const string Folder = "target/", FieldScene = "Bake_Harbour";
    private const int InRow = 3;
    private const float Room = 9;

    private static readonly string FieldPack = "bg/reef";
    private static readonly string[] Own = ["apple", "bottle", "crate", "gong", "keg", "lantern", "melon", "ring"];

    protected override void OnStart()
    {
        string folder = DeviceInfo.PersisitFullPath(Folder);
        Directory.CreateDirectory(folder);
        if (Directory.GetFiles(folder, "*.ab").Length == 0)
            foreach (string name in Own)
                Pack($"Prefabs/Targets/Normal/{name}", Folder + name, Path.Combine(folder, $"{name}.ab"));
        string[] packs = [.. Directory.GetFiles(folder, "*.ab").Select(static file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal)];
        Label line = Studio.Buttons(Object, ("A FIELD TOO", makeUpField));
        Studio.Outdoors(Object, new Vector3(0, 6, 10), 26);
        List<string> faults = [];
        for (int i = 0; i < packs.Length; i++)
        {
            if (Load(packs[i]) is not { } target)
            {
                faults.Add($"nothing in {packs[i]}: see F1");
                continue;
            }
            target.Position = new Vector3((i % InRow - (InRow - 1) / 2f) * Room, 0, i / InRow * Room * 1.6f - 4);
            faults.AddRange(Target_Missing.MakeUpShader(target).Select(shader => $"{packs[i]} wants a shader '{shader}'"));
        }
        line.Text = faults.Count == 0 ? $"{packs.Length} packs" : string.Join('\n', faults);
    }

    /// <summary>A pack holds the template "target/NAME"; what it shows stays when the pack is closed.</summary>
    private SceneObject? Load(string pack)
    {
        SceneObject? made = ResLoaderMgr.Instance.Load(Folder + pack, ResCacheMode.No_Cache | ResCacheMode.Bundle)?.Instantiate(Object);
        ResLoaderMgr.Instance.UnLoad(Folder + pack);
        return made;
    }

    /// <summary>A landscape comes in a pack of its own, as a scene beside the open one.</summary>
    private void makeUpField()
    {
        string file = DeviceInfo.PersisitFullPath($"{FieldPack}.ab");
        if (!File.Exists(file))
            Pack($"Scenes/{FieldScene}", "Scenes/Reef", file);
        Object.GetInChildren<FlatGround>()?.Object.Destroy();
        ResLoaderMgr.Instance.LoadSceneAsync(FieldPack, ResCacheMode.No_Cache | ResCacheMode.Bundle | ResCacheMode.SceneAdditive, done: _ => Field_Missing.MakeUp(Object.World));
    }

    private static void Pack(string template, string name, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using ZipArchive zip = ZipFile.Open(file, ZipArchiveMode.Create);
        using Stream entry = zip.CreateEntry($"templates/{name}.xml").Open();
        entry.Write(ContentFile.Read(Resources.Content.Find($"templates/{template}.xml")!));
    }
}
