/*
 * Writes a bundle holding one bow model into the persistent folder and has a single loader fetch
 * it asynchronously and then synchronously. The same loader is asked for a bow that has no bundle
 * in between, which must give null and log its path.
 */
using System.IO.Compression;

namespace Windage.Tests.Battle.Shooting;

public sealed class EquipLoaderTests : GameTest
{
    [Fact]
    public void EquipmentComesOutOfItsBundleAndAMissingOneIsTold()
    {
        Directory.CreateDirectory(DeviceInfo.PersisitFullPath("Prefabs/Bow"));
        using (ZipArchive zip = ZipFile.Open(DeviceInfo.PersisitFullPath("Prefabs/Bow/Willow.ab"), ZipArchiveMode.Create))
        using (StreamWriter writer = new(zip.CreateEntry("templates/Prefabs/Bow/Willow.xml").Open()))
            writer.Write("<node n=\"Bow\"><node n=\"string\"/></node>");
        SceneObject rack = new("Rack") { Layer = 11 };
        BowLoader loader = new();
        loader.init("Willow", EquipType.Bow);
        List<SceneObject> made = [];
        loader.loadAsync(rack, made.Add);
        // The loader is turned to another name before the first load has been waited for; that
        // load must still deliver the Willow bow.
        loader.init("Oak", EquipType.Bow);
        Assert.Contains(Log.During(() => Assert.Null(loader.loadSync(rack))), static line => line.Text.Contains("Prefabs/Bow/Oak"));
        Assert.True(World.RunUntil(() =>
        {
            Resources.FinishLoads();
            return made.Count == 1;
        }, 5));
        loader.init("Willow", EquipType.Bow);
        made.Add(loader.loadSync(rack)!);
        Assert.All(made, bow => Assert.Equal(("Willow", rack, 11), (bow.Name, bow.Parent, bow.Child(0).Layer)));
    }
}
