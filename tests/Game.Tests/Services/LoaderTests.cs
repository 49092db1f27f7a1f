using System.IO.Compression;
using Windage.Engine.Assets;

namespace Windage.Tests.Services;

public sealed class LoaderTests : GameTest
{
    private readonly List<string> heard = [];

    [Fact]
    public void ALoadCallsBackLaterOrSaysThatItFailed()
    {
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        loader.LoadAsync("unpack/loadingpanel_en", panel => heard.Add(panel.Name), () => heard.Add("failed"));
        Assert.Empty(heard);
        Assert.True(Until(() => heard.Count == 1));
        loader.LoadAsync<Template>("UnPack/Nobody", null, ResCacheMode.Template, null, _ => heard.Add("found"), () => heard.Add("failed"));
        Assert.True(Until(() => heard.Count == 2));
        Assert.Equal(["LoadingPanel_EN", "failed"], heard);
    }

    [Fact]
    public void AMissingSceneChangesNothingAndLetsTheNextOneLoad()
    {
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        loader.SceneLeaving += () => heard.Add("leaving");
        string none = "Nowhere";
        loader.LoadSceneAsync(none, failed: scene => heard.Add($"no {scene}"));
        Assert.True(Until(() => heard.Count == 2));
        Assert.Equal("Splash", GamePlayFSM.Instance.CurScene);
        loader.LoadSceneAsync(SceneName.GameScene, done: heard.Add);
        Assert.True(Until(() => heard.Count == 4));
        Assert.Equal(["leaving", "no Nowhere", "leaving", "Game"], heard);

        GlobalDataSource state = GlobalDataSource.Instance;
        state.AdditiveLoadScene(none, () => heard.Add("never"));
        World.Run(1);
        Resources.FinishLoads();
        World.Run(1);
        state.AdditiveLoadScene(SceneName.GameScene, () => heard.Add("shop"));
        state.AdditiveLoadScene(SceneName.GameScene, () => heard.Add("never"));
        Assert.True(Until(() => heard.Count == 5));
        World.Run(1);
        Assert.Equal("shop", heard[^1]);
    }

    [Fact]
    public void ABundleIsOpenedWhereItIsAskedForAndClosedAgain()
    {
        Directory.CreateDirectory(DeviceInfo.PersisitFullPath("BG"));
        using (ZipArchive zip = ZipFile.Open(DeviceInfo.PersisitFullPath("BG/reef.ab"), ZipArchiveMode.Create))
        {
            Add("templates/BG/reef.xml", "Reef");
            Add("templates/BG/reef/fish.xml", "Fish");

            void Add(string entry, string name)
            {
                using StreamWriter writer = new(zip.CreateEntry(entry).Open());
                writer.Write($"<node n=\"{name}\"/>");
            }
        }
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        Assert.Equal("Reef", loader.Load("BG/reef", ResCacheMode.Bundle)?.Name);
        Assert.Equal(["Reef", "Fish", null], loader.LoadAssets<Template>("BG/reef", "reef", "fish", "crab").Select(t => t?.Name));
        Template?[]? later = null;
        loader.LoadAssetsAsync<Template>("BG/reef", ["crab", "fish"], found => later = found);
        Assert.True(Until(() => later is not null));
        Assert.Equal([null, "Fish"], later!.Select(t => t?.Name));
        loader.UnLoad("BG/reef");
        Assert.False(Resources.Exists<Template>("BG/reef"));
    }
}
