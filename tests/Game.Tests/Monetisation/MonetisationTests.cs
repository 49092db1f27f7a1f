/*
 * Checks the test groups, the reporting of events, the adverts and the reading of service replies.
 * The constructor adds a MonetisationEntry to a scene object, and tests that need the services
 * running first let the world step or run. They then call the shared instances and read the
 * outcome from EventRecorder, Preferences, the advert states or Time.Scale, which is 0 while an
 * advert is open.
 */
using System.Text.RegularExpressions;
using Windage.Monetisation;

namespace Windage.Tests.Monetisation;

public sealed class MonetisationTests : GameTest
{
    /// <summary>
    /// Kept so that a test can destroy it and add another, which stands for the next start of the
    /// program.
    /// </summary>
    private readonly MonetisationEntry entry;

    public MonetisationTests() => entry = new SceneObject("Global").Add<MonetisationEntry>();

    [Fact]
    public void SwitchesAnswerFromTheFirstMomentAndTheGroupStays()
    {
        // The world has not stepped yet, so the switches must be set as soon as the entry is
        // added.
        Assert.True(ContrastTest.IsUseLevelItem && ContrastTest.OpenWind && ContrastTest.IsOriginalMap);
        Assert.False(ContrastTest.AddDungeonExpedition || ContrastTest.openTreasureBox || ContrastTest.IsOpenRanking);
        Assert.Equal(2, Preferences.GetInt(ContrastTest.CONTRAST_TEST_KEY));
        Assert.True(Preferences.Has(ContrastTest.CONTRAST_NEW));

        entry.Object.DestroyNow();
        new SceneObject("Next start").Add<MonetisationEntry>();
        Assert.False(Preferences.Has(ContrastTest.CONTRAST_NEW));
    }

    [Fact]
    public void AGroupThatIsAskedForHoldsForOneStart()
    {
        entry.Object.DestroyNow();
        // The wish must be there before the entry is added, because the group is chosen at the
        // start. The third start, without a wish, shows that the group asked for was not kept.
        ContrastTest.Wanted.Value = "everything";
        SceneObject start = new("Next start");
        start.Add<MonetisationEntry>();
        Assert.True(ContrastTest.IsOpenTask && ContrastTest.AddLottery10 && ContrastTest.openTreasureBox && !ContrastTest.IsNoStab);
        start.DestroyNow();
        ContrastTest.Wanted.Value = "";
        new SceneObject("The one after").Add<MonetisationEntry>();
        Assert.False(ContrastTest.IsOpenTask);
    }

    [Fact]
    public void EveryAdvertThatAPanelOffersCanBeReported()
    {
        World.Step();
        string templates = Path.Combine(Path.GetDirectoryName(Resources.Content.Find(GroupTable.FileName))!, "templates");
        // Takes the kinds from the templates themselves, so a new WatchButton is covered without a
        // change here, provided its kind is written in word characters.
        string[] kinds = [.. Directory.EnumerateFiles(templates, "*.xml", SearchOption.AllDirectories)
            .SelectMany(static file => Regex.Matches(File.ReadAllText(file), "<WatchButton[^>]* kind=\"(\\w+)\"")).Select(static match => match.Groups[1].Value).Distinct()];
        // Without a kind that is known to exist, a pattern that finds nothing would leave the loop
        // empty and the test would pass.
        Assert.Contains("ROLLER", kinds);
        foreach (string kind in kinds)
            StateLinks.Instance.Ads.LogRewardedAd("test", kind, watched: true);
    }

    [Fact]
    public void AnEventReachesBothReadersInTheirOwnWords()
    {
        World.Step();
        GMS.instance.Log(GameEvent.LogLevelEnd, 12, false);
        GMS.instance.Log(GameEvent.UpdateTip, 5, true);
        GMS.instance.Log(GameEvent.OnNoItemEnterLevel, 5);

        string[] told = [.. EventRecorder.Instance.Latest.Where(r => r.To != "attribution").TakeLast(8).Select(r =>
            $"{r.To} {r.Name} {string.Join(' ', r.Values.Select(v => $"{v.Key}={v.Value}:{v.Value.GetType().Name[0]}"))} {r.Sum}".TrimEnd())];

        Assert.Equal(
        [
            "game EventLevelEnd Level=12:S Success=False:S", "social EventLevelEnd ParameterLevel=12:I ParameterSuccess=False:B",
            "game UpdateTip_5 selectUpdate=True:S", "game UpdateTip level=5:S", "social UpdateTip_5 selectUpdate=True:S", "social UpdateTip level=5:S",
            "game EVT_NOITEM_ENTER_LEVEL levelID=5:S", "social EVT_NOITEM_ENTER_LEVEL levelID=5:I 1",
        ], told);
    }

    [Fact]
    public void WhatIsReportedWronglyStopsNobodyAndAFailedAdCountsAsNoSuccess()
    {
        World.Step();
        int before = EventRecorder.Instance.Latest.Count;
        // The success value is left out here; the call must neither throw nor record anything.
        GMS.instance.Log(GameEvent.LogLevelEnd, 12);
        Assert.Equal(before, EventRecorder.Instance.Latest.Count);
        BattleLinks.Instance.Reports.LogAdToGoOn(watched: false);
        Assert.All(EventRecorder.Instance.Latest.Skip(before), static report => Assert.Equal(("EVT_REWARDEDAD_FAILED", "FAILURE"), (report.Name, report["REWARDEDAD_TAG"])));
        // Assert.All also passes on an empty list, so the count proves that the two reports were
        // made.
        Assert.Equal(before + 2, EventRecorder.Instance.Latest.Count);
    }

    [Fact]
    public void WhoGetsNoAdsUnaskedIsStillOfferedThoseForAReward()
    {
        World.Run(1);
        AdManager.instance.LoadFakeRwdAd();
        World.Run(1);
        AdManager.NoForcedAds = true;
        Assert.Equal((false, true), (StateLinks.Instance.Ads.IsInterstitialLoaded, StateLinks.Instance.Ads.HasLoadedFakeRwdAd));
    }

    /// <summary>
    /// A status of fail outweighs the country beside it, while a reply without a status is
    /// accepted. With no field name the whole reply is the country, trimmed of white space.
    /// </summary>
    [Theory]
    [InlineData("{\"status\":\"success\",\"countryCode\":\"DE\"}", "countryCode", "DE"), InlineData("{\"status\":\"fail\",\"countryCode\":\"DE\"}", "countryCode", "")]
    [InlineData("{\"country\":\"BR\"}", "country", "BR"), InlineData(" FR\n", null, "FR")]
    public void ACountryCountsOnlyFromAServiceThatFoundIt(string reply, string? field, string country) => Assert.Equal(country, GMS.CountryIn(reply, field));

    [Fact]
    public void ALevelIsAttributedFromItsStartToItsEnd()
    {
        GMS.instance.LogLevelStart(7);
        // 59.9 seconds are reported as 59, so the duration is cut to whole seconds, not rounded.
        // The shared lv_guid ties the end to its start.
        World.Run(59.9f);
        AdjuestHelper.Instance.LogLevelEnd(7, LevelResult.success);
        Report start = EventRecorder.Instance.Latest.First(r => r.Name == Settings.Text("attribution.level_start")), end = EventRecorder.Instance.Latest.Last();

        Assert.Equal((start["lv_guid"], "59"), (end["lv_guid"], end["lv_duration"]));
    }

    [Fact]
    public void ARewardedAdHoldsTheGameAndPaysOnceWhenItIsClosed()
    {
        int paid = 0;
        World.Run(1);
        AdManager.instance.LoadAndShowRewardedAd((earned, _, _) => paid += earned ? 1 : 0, 3);
        World.Run(0.1f);
        AdCard card = World.Scenes.Survivors.Roots.Select(root => root.Get<AdCard>()).Single(found => found is not null)!;
        Assert.Equal(0, Time.Scale);

        // The button is not yet on offer, so this click must neither close the advert nor pay.
        card.Close.Click();
        World.Run(3);
        Assert.Equal(0, paid);

        Assert.True(World.RunUntil(() => card.Close.Object.ActiveInTree));
        card.Close.Click();
        World.Run(1);
        Assert.Equal((1, 1f), (paid, Time.Scale));

        // An advert that comes by itself must not pay that reward once more.
        AdManager.instance.LoadInterstitialAd();
        World.Run(1);
        AdManager.instance.ShowInterstitialAd(null);
        World.Run(6);
        World.Scenes.Survivors.Roots.Select(root => root.Get<AdCard>()).Single(found => found is not null)!.Close.Click();
        Assert.Equal((1, AdState.Close), (paid, AdManager.instance.interstitialAdState));
    }

    [Fact]
    public void WhatTheAdServiceTellsCanBeTriedOutByName()
    {
        World.Step();
        AdProvider ads = AdManager.instance.adProvider!;
        ads.InvokeEvent("BannerLoaded");
        // Raising the event by name is enough to stop the game's time, with no advert shown;
        // InterstitialClosed must set it going again.
        ads.InvokeEvent("InterstitialOpened");
        Assert.Equal((AdState.Loaded, 0f), (AdManager.instance.bannerState, Time.Scale));
        ads.InvokeEvent("InterstitialClosed");
        Assert.Equal((AdState.Close, 1f), (AdManager.instance.interstitialAdState, Time.Scale));
    }

    [Fact]
    public void ACancelledWishForAnAdShowsNone()
    {
        World.Step();
        AdManager.instance.LoadAndShowRewardedAd((_, _, _) => Assert.Fail("paid"), 3);
        AdManager.instance.LoadAndShowRewardedAd((_, _, _) => Assert.Fail("paid"), 3);
        // One cancel must end both wishes. An open advert would hold Time.Scale at 0, so 1 after
        // five seconds means that none is showing.
        AdManager.instance.CancelRewardedAdLoadAndPlay();
        World.Run(5);
        Assert.Equal(1, Time.Scale);
    }

    /// <summary>
    /// Only two capital letters pass here; a refused reply leaves Geo at ?? and has the number 0.
    /// 276 is the ISO 3166 number of DE.
    /// </summary>
    [Theory]
    [InlineData("DE", true)]
    [InlineData("The connection timed out", false)]
    [InlineData("de", false)]
    [InlineData("", false)]
    public void OnlyACountryIsTakenForOne(string reply, bool taken)
    {
        Assert.Equal(taken, GMS.instance.UpdateGeo(reply));
        Assert.Equal(taken ? reply : "??", GMS.Geo);
        Assert.Equal(taken ? 276 : 0, CountryCode.ToNumeric(reply));
    }

    /// <summary>
    /// True and false are the service's own answer; null means that it reported errors or can't be
    /// read, even if attributed is true.
    /// </summary>
    [Theory]
    [InlineData("""{"attributed":true,"errors":[]}""", true)]
    [InlineData("""{"attributed":false}""", false)]
    [InlineData("""{"attributed":true,"errors":["bad id"]}""", null)]
    [InlineData("<html>", null)]
    public void AFirstOpeningCountsAsToldOnlyWithoutErrors(string reply, bool? attributed) => Assert.Equal(attributed, GoogleConversion.Read(reply));
}
