/*
 * Checks how ResLoaderMgr loads templates, scenes and bundles, by direct calls and by callbacks.
 * Callbacks write into the shared list heard, and Until steps the world until enough entries are
 * there. PackReef builds a small bundle in the data folder, which has to exist before a test asks
 * for anything in it. Several tests end by checking that the bundle was closed, which shows in
 * Resources no longer finding its contents.
 */
using System.IO.Compression;

namespace Windage.Tests.Services;

public sealed class LoaderTests : GameTest
{
    private readonly List<string> heard = [];

    [Fact]
    public void ALoadCallsBackLaterOrSaysThatItFailed()
    {
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        // The name is in lower case, yet the panel named LoadingPanel_EN is found, so case doesn't
        // matter.
        loader.LoadAsync("unpack/loadingpanel_en", panel => heard.Add(panel.Name), () => heard.Add("failed"));
        // Nothing may be heard before the world has stepped, even if the load could be quick.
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
        // SceneLeaving is raised before the scene is known to be missing, so this one call leads
        // to two entries.
        loader.LoadSceneAsync(none, failed: scene => heard.Add($"no {scene}"));
        Assert.True(Until(() => heard.Count == 2));
        Assert.Equal("Splash", GamePlayFSM.Instance.CurScene);
        loader.LoadSceneAsync(SceneName.GameScene, done: heard.Add);
        Assert.True(Until(() => heard.Count == 4));
        Assert.Equal(["leaving", "no Nowhere", "leaving", "Game"], heard);

        GlobalDataSource state = GlobalDataSource.Instance;
        state.AdditiveLoadScene(none, () => heard.Add("never"));
        // Gives the failed load time to end. Its callback must not be called, and the next
        // additive load must not be held up by it.
        World.Run(1);
        Resources.FinishLoads();
        World.Run(1);
        state.AdditiveLoadScene(SceneName.GameScene, () => heard.Add("shop"));
        // Asked for while the first load of the same scene is under way; only the first caller is
        // told.
        state.AdditiveLoadScene(SceneName.GameScene, () => heard.Add("never"));
        Assert.True(Until(() => heard.Count == 5));
        World.Run(1);
        Assert.Equal("shop", heard[^1]);
    }

    [Fact]
    public void ABundleIsOpenedWhereItIsAskedForAndClosedAgain()
    {
        PackReef();
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        // Without an asset name, the bundle's own name picks the template, here reef.
        Assert.Equal("Reef", loader.Load("BG/reef", ResCacheMode.Bundle)?.Name);
        // A missing asset leaves null in its place, so results keep the order of the names asked
        // for.
        Assert.Equal(["Reef", "Fish", null], loader.LoadAssets<Template>("BG/reef", "reef", "fish", "crab").Select(t => t?.Name));
        // With no names given, everything in the bundle comes back, the scene Sea included.
        Assert.Equal(["Reef", "Fish", "Sea"], loader.LoadAssets<Template>("BG/reef").Select(t => t?.Name));
        loader.UnLoad("BG/reef");
        Assert.False(Resources.Exists<Template>("BG/reef"));
    }

    [Fact]
    public void LoadsFromOneBundleDoNotDisturbEachOther()
    {
        PackReef();
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        // Four loads share the bundle before any has ended, and a fifth asks for one that doesn't
        // exist. None may close the bundle while another still needs it.
        loader.LoadAsync<Template>("BG/reef", "fish", ResCacheMode.Bundle, null, fish => heard.Add(fish.Name));
        loader.LoadAssetsAsync<Template>("BG/reef", ["crab", "fish"], found => heard.Add($"{found[0]?.Name ?? "none"} {found[1]?.Name}"));
        loader.LoadAssetsAsync<Template>("BG/reef", ["reef"], found => heard.Add(found[0]!.Name));
        loader.LoadSceneAsync("BG/reef", ResCacheMode.Bundle | ResCacheMode.SceneAdditive, done: heard.Add);
        loader.LoadAsync<Template>("BG/nothing", null, ResCacheMode.Bundle, null, null, () => heard.Add("failed"));
        Assert.True(Until(() => heard.Count == 5));
        // The loads may end in any order, so the entries are sorted first; ordinal order puts
        // capitals before small letters.
        Assert.Equal(["BG/reef", "Fish", "Reef", "failed", "none Fish"], heard.Order(StringComparer.Ordinal));
        Assert.NotNull(World.Scenes.Find("Wave"));
        World.Step();
        // One step after the last load the bundle is closed without a call to UnLoad.
        Assert.False(Resources.Exists<Template>("BG/reef"));
    }

    [Fact]
    public void ClipsOfTargetsComeFromBundlesToo()
    {
        PackReef("TargetsEtc");
        TargetManager targets = new(null);
        // The part before # names the bundle in TargetsEtc, the part after it the asset inside.
        Assert.Equal("Fish", TargetEventAnimClip.load(targets, "Reef#fish")?.Name);
        Assert.Null(TargetEventAnimClip.load(targets, "Reef#crab"));
        Assert.Null(TargetEventAnimClip.load(targets, "none"));
        targets.clearAll();
        Assert.False(Resources.Exists<Template>("TargetsEtc/reef/fish"));
    }

    [Fact]
    public void WhatIsKeptAnswersForItsNameUntilItIsFreed()
    {
        const string Name = "UnPack/LoadingPanel_EN";
        const ResCacheMode Kept = ResCacheMode.Cache | ResCacheMode.Template;
        ResLoaderMgr loader = ResLoaderMgr.Instance;
        loader.AddCache(null, Name);
        // Null is already kept under this name and this call doesn't replace it: the next load
        // still gets null.
        loader.AddCache(loader.Load(Name), Name);
        Assert.Null(loader.Load(Name, Kept));
        loader.LoadAsync<Template>(Name, null, Kept, null, null, () => heard.Add("failed"));
        // A kept answer is given at once, without a step, and a kept null counts as a failure.
        Assert.Equal(["failed"], heard);
        loader.FreeCache(Name);
        // With the name freed, this loads the panel afresh and keeps it, so the next request calls
        // back at once with the panel.
        Assert.NotNull(loader.Load(Name, Kept));
        loader.LoadAsync<Template>(Name, null, Kept, null, panel => heard.Add(panel.Name));
        Assert.Equal(["failed", "LoadingPanel_EN"], heard);
    }

    /// <summary>
    /// A bundle is a zip archive with the ending .ab. Its templates lie under the path of the
    /// bundle, and its scene in a folder of its own.
    /// </summary>
    private static void PackReef(string folder = "BG")
    {
        Directory.CreateDirectory(DeviceInfo.PersisitFullPath(folder));
        using ZipArchive zip = ZipFile.Open(DeviceInfo.PersisitFullPath($"{folder}/reef.ab"), ZipArchiveMode.Create);
        Add($"templates/{folder}/reef.xml", "<node n=\"Reef\"/>");
        Add($"templates/{folder}/reef/fish.xml", "<node n=\"Fish\"/>");
        Add("templates/Scenes/Sea.xml", "<scene><node n=\"Wave\"/></scene>");

        void Add(string entry, string text)
        {
            using StreamWriter writer = new(zip.CreateEntry(entry).Open());
            writer.Write(text);
        }
    }
}
