/*
 * Opens the card before a level or a weapon's stage and follows what its reel wins, which weapon
 * is equipped and whether the wind is on. Open shows the card, lets two seconds pass and returns
 * the component; entries confirmed on it are gathered in the entered list. Most cases run with and
 * without level items, since IsUseLevelItem changes what the card shows and does.
 */
using Windage.Tests.Profile;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Map;

namespace Windage.Tests.Ui;

/// <summary>The card before a level or a weapon's stage, and what happens on the way in.</summary>
public sealed class EntryCardTests : ProfileTest
{
    private readonly List<StageWrapperData> entered = [];

    private static StageWrapperData At(int level) => new() { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(level) };

    private EnterViewPanel Open(StageWrapperData entry)
    {
        EnterViewPanel.Open(entry, entered.Add);
        World.Run(2);
        return World.Scenes.FindComponent<EnterViewPanel>()!;
    }

    [Theory, InlineData(true), InlineData(false)]
    public void WhatTheReelOfAStageBringsIsKeptForIt(bool hasItems)
    {
        BattleLinks.Instance.IsUseLevelItem = hasItems;
        StageWrapperData stage = new() { stageID = 5, stageInsertIndex = 13 };
        EnterViewPanel card = Open(stage);
        // Play stays hidden until the reel has been used.
        Assert.False(card.btnPlay.Object.Active);
        card.randomManager!.btnFree.Click();
        // The prize is already stored right after the click, before the reel has had time to turn.
        int won = RewardRandomInfo.GetRewardItemID_stage(5);
        Assert.InRange(won, 300, 302);
        World.Run(5);
        Assert.Equal(!hasItems, World.Scenes.FindComponent<RandomRewardExhibition>() is not null);
        // The old card has to be gone at once, or the search in Open could find it instead of the
        // new one.
        card.Object.DestroyNow();

        card = Open(stage);
        Assert.Equal((true, false), (card.randomManager!.Yours.Active, card.randomManager.btnFree.Object.Active));
        card.btnPlay.Click();
        // Entering doesn't use up the prize; it is still stored for the stage afterwards.
        Assert.Equal((won, stage), (RewardRandomInfo.GetRewardItemID_stage(5), Assert.Single(entered)));
    }

    [Theory]
    [InlineData(1, 0, 22)]
    [InlineData(11, 0, 11)]
    [InlineData(1, 33, 1)]
    [InlineData(1, 200, 22)]
    public void OnlyTheFirstWeaponOfItsKindGivesWayToTheBestOwned(int inUse, int won, int taken)
    {
        foreach (int owned in (int[])[11, 16, 22, 21])
            Player.SetWeaponOwn(owned);
        // Weapon 21 is owned with a bullet count of 3, yet no row expects it to be taken.
        Player.SetWeaponBulletCount(21, 3);
        Player.SetWeaponInUse(inUse);
        RewardRandomInfo.SetRewardID(28, won);
        // Weapon 1 gives way to 22, but 11 in use is kept. A won 33 also keeps weapon 1 in place,
        // while a won 200 doesn't.
        EnterViewPanel.EquipBestWeapon(At(28));
        Assert.Equal(taken, Player.GetWeaponInUse(WeaponType.Riflt_Range));
    }

    /// <summary>Without items every way into a level leads over its card.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void TheAirIsCalmForWhoComesByACardButNeverInAllLevels(bool hasItems)
    {
        BattleLinks.Instance.IsUseLevelItem = hasItems;
        Open(At(28)).OnEnterLevel();
        Assert.Equal(!hasItems, ShootView.IsOpenWindEnter.Value);
    }
}
