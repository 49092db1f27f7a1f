/*
 * Covers the practice mode: what a battle pays, what improves a weapon, and the way from the range
 * through a battle and back. The first two tests call the settling and the attribute rows directly
 * on freshly loaded data. The next two send an AutoPlayer through the real screens, once winning
 * and once standing still. The last one checks only the size at which weapons are displayed.
 */
using Windage.Modes.Practice;
using Windage.Tests.Play;
using Windage.Ui.Menus.Lobby;

namespace Windage.Tests.Modes;

public sealed class PracticeTests : GameTest
{
    private static readonly int First = PracticeBattle.BeforeFirst + 1;

    [Fact]
    public void AWonBattlePaysOnceForTheLevelAndOpensTheNextWeapon()
    {
        DataManager.Instance.InitData();
        Player player = Player.instance;
        player.BeginPractice();
        // Starting from nothing, the player's dollars can be compared directly with the sums of
        // the payments.
        player.SetDollars(0, "test");
        LevelDefine level = DataManager.Instance.csvData.GetLevelByID(First)!;
        // The same battle is settled three times, so differences in pay come only from winning and
        // from having won before.
        BattlePlayerInfo battle = new() { kill = 10, headShot = 2, curHp = 60, weapon = DataManager.Instance.csvData.GetWeaponByid(player.GetWeaponInUseCS) };

        PracticePay lost = PracticePay.Of(PracticePay.Settle(battle, level, won: false));
        // A lost battle still pays for kills and head shots, but nothing for remaining life or for
        // the level.
        Assert.Equal((0, 0, lost.Kills + lost.HeadShots), (lost.Life, lost.Level, player.dollars));
        Assert.Equal((0, 1), (PlayerProxy.Instance.maxLevelPractice, player.GetMaxOrderId));

        // The two calls run from left to right, so the second one settles a level that is already
        // won and lacks FirstGold.
        PracticePay first = PracticePay.Of(PracticePay.Settle(battle, level, won: true)), again = PracticePay.Of(PracticePay.Settle(battle, level, won: true));
        Assert.Equal(level.FirstGold, first.Level - again.Level);
        Assert.Equal(lost.Sum + first.Sum + again.Sum, player.dollars);
        // The next one has to be bought first: a second win opens no third.
        Assert.Equal((1, 2, WeaponState.Inactive), (PlayerProxy.Instance.maxLevelPractice, player.GetMaxOrderId, player.GetWeaponState));
    }

    [Fact]
    public void WhatAnAdvertImprovesIsInTheNextBattle()
    {
        DataManager.Instance.InitData();
        Player.instance.BeginPractice();
        WeaponDefine weapon = DataManager.Instance.csvData.GetWeaponByid(Player.instance.GetWeaponInUseCS)!;
        // Held reads the parameters that this call creates, so it has to come before the first
        // measurement.
        PlayerProxy.Instance.create(1, 100, 100, 100, First, Hand.RightHand, GameMode.Play, BattleType.ActualCombat);
        (int Magazine, int Power) before = Held();
        // Rows that are hidden at first are included, as their rewards are needed too.
        List<WeaponAttributeItem> rows = Resources.Load<Template>("UnPack/Dungeon/PracticeMainPanelVertical")!.Instantiate().GetAllInChildren<WeaponAttributeItem>(inactive: true);
        foreach (WeaponAttributeItem row in rows)
        {
            row.SetAttributeState(weapon);
            row.OnSetAdState(isShow: true);
        }
        // Meanwhile the buttons wink.
        World.Run(4);
        // Gives the reward directly, as if the advert had been watched.
        rows.ForEach(static row => row.OnReceiveReward());
        (int Magazine, int Power) after = Held();
        Assert.True(after.Magazine > before.Magazine && after.Power > before.Power, $"{before} has become {after}");

        (int, int) Held()
        {
            // Builds the battle's values anew at each call, so the second measurement shows what
            // the next battle would really start with.
            ChallengeDataDefine entry = DataManager.Instance.csvData.GetChallengeDataByID(First)!;
            return (BattlePlayerInfo.CreateSimulate(PlayerProxy.Instance.param, entry, BattleType.ActualCombat, null).currClipCapcity, WeaponAttributeData.instance.GetWeiLi(WeaponType.Machinegun));
        }
    }

    [Fact]
    public void AWholeRoundGoesFromTheRangeThroughABattleAndBack()
    {
        AutoPlayer hand = new(World);
        hand.Start();
        CsGameView.Open().ShowMainPanel();
        hand.Press("Practice/PracticeMainPanelVertical(Clone)/Page/BtnEnter");
        hand.Await(First, Windage.DevTools.Marksman.IsReady);
        // Taken after entering and before winning, so the difference contains the battle's pay
        // alone.
        int gold = Player.instance.dollars;
        hand.Win();
        Assert.Equal(WinOrLose.Win, PlayerProxy.Instance.shootParam.winLose);
        Assert.Equal(PracticePay.Of(PlayerProxy.Instance.shootParam).Sum, Player.instance.dollars - gold);
        hand.BackInTheLobby();
        hand.Press("Practice/BattleResultPanelVertical(Clone)/Page/BtnNext");
        hand.See(() => World.Scenes.FindComponent<PracticeMainPanel>() is not null, "the range doesn't come back");
    }

    [Fact]
    public void WhoNeverShootsIsKilledAndMayTryAgain()
    {
        // Men of straw only stand there; here they walk.
        int level = First + 4;
        // Four levels count as won, which makes the fifth, First + 4, the next one.
        PlayerProxy.Instance.maxLevelPractice = 4;
        AutoPlayer hand = new(World);
        hand.Start();
        Player.instance.BeginPractice();
        GameMediator.DoJobPractice(level);
        hand.Await(level, Windage.DevTools.Marksman.IsReady);
        // The men need time to walk up to the player, so the wait is given a limit of 200.
        hand.See(static () => ShootMediator.isMatch, "nobody reaches the player", atMost: 200);
        hand.BackInTheLobby();
        Assert.Equal((WinOrLose.Lose, 0), (PlayerProxy.Instance.shootParam.winLose, PlayerProxy.Instance.shootParam.residueHp));
        hand.Press("Practice/BattleResultPanelVertical(Clone)/Page/BtnReplay");
        hand.Await(level, Windage.DevTools.Marksman.IsReady);
        // The lost battle ended with 0 health, so full health shows that the replay starts from
        // new values.
        Assert.Equal(BattlePlayerInfo.MaxHp, AutoPlayer.Player.curHp);
    }

    /// <summary>
    /// The size depends on the weapon and sometimes on the screen: 35 shrinks from 1 to 0.7 on a
    /// wide one, while 40 keeps 1 there. Weapon 36 gives 0.
    /// </summary>
    [Theory, InlineData(35, false, 1), InlineData(35, true, 0.7f), InlineData(40, true, 1), InlineData(41, false, 0.9f), InlineData(42, true, 0.8f), InlineData(36, false, 0)]
    public void LongWeaponsStandSmallerWhereTheyAreBought(int weapon, bool isWide, float size)
    {
        // Set before the data is asked for, because the scale is chosen by the screen's layout at
        // that moment.
        UIManager.isHorizontalVersion.Value = isWide;
        Assert.Equal(size, WeaponExhibitionData.GetModelData(weapon, ExhibitionModelType.MainPanelBuy).scale.X);
    }
}
