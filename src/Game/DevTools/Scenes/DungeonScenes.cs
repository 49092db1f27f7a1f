/*
 * Prepares a dungeon run with money, three weapons and bullets, then shows the one screen that
 * Chosen names. Each action in Screens brings the progress to the state its screen needs and then
 * opens a panel, so it relies on OnStart having built the dungeon before. That state lives in
 * Player, PlayerProxy and DungonManager, not in objects of this scene.
 */
using Windage.Modes.Dungeon;
using Windage.Rewards.Weapons;
using Windage.Ui.Hud.Stock;

namespace Windage.DevTools.Scenes;

/// <summary>The dungeon as a player of the second chapter meets it; what he does there counts.</summary>
[TestSceneFamily("Dungeon", Settles = 2)]
public sealed class DungeonScenes : Component, ITestSceneFamily
{
    private const int FirstBoss = 10, FirstHard = 20007;

    /// <summary>A level that brings pieces of a weapon.</summary>
    private const int WithPieces = 20009;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Map"] = static () => Open(),
        ["Battle won"] = static () =>
        {
            // Cell 2 is finished and stood on, while 5 is only recorded as the last level cell;
            // both are done before the map opens on them.
            Walk(2);
            Player.instance.SetLastDungonLevelCellInfoID(5);
            Open();
        },
        ["Boss beaten"] = static () =>
        {
            Walk(2, 5, 7);
            Player.instance.SetLastDungonLevelCellInfoID(FirstBoss);
            Open();
        },
        ["After the first boss"] = static () =>
        {
            // Here the boss cell is finished and moved to like the rest, where the case above only
            // records it.
            Walk(2, 5, 7, FirstBoss);
            Open();
        },
        ["Map finished"] = static () =>
        {
            Player.instance.SetDungonPassedCells(DungonManager.Instance.mFinalBossInfoID);
            Open();
        },
        ["Before a battle"] = static () => Studio.Make("Prefabs/UI/DungonLeveLEnter").Require<DungonLevelEnterPanel>().OnInit(FirstHard, 5, 3, DungonType.Sniper),
        ["Weapons to choose from"] = static () => Studio.Make("Prefabs/UI/DungonWeaponPanel").Require<DungonWeaponPanel>().OnInitData(5, 3),
        ["Bullets found"] = static () => DungonBulletsPanel.OpenSupply(static () => { }),
        ["Victory"] = static () => Settle(won: true),
        ["Victory with a weapon's last pieces"] = static () =>
        {
            DungonLevelAward last = DungonLevelAward.ParseLevelAward(DataManager.Instance.csvData.GetLevelByID(WithPieces)).Find(static award => award.awardType == DungonRewardType.WeaponFragment);
            // Leaves him short by just what this award brings: of 50 pieces with an award of 5,
            // say, he would own 45.
            Player.instance.SetFragmentCounts(last.awardID, DataManager.Instance.csvData.GetWeaponByid(last.awardID)!.maxFragmentCount - last.awardCount);
            Settle(won: true, WithPieces, () => Studio.Make("UnPack/ShopPanel").Require<WeaponShopPanel>().unlockWeaponID = last.awardID);
        },
        ["Defeat"] = static () => Settle(won: false),
    };

    public static IEnumerable<string> Names => Screens.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Start(Object);
        PlayerProxy.Instance.maxlevel = 55;
        Player.instance.SetDollars(12_345, "test");
        foreach (int weapon in (int[])[7, 11, 2])
            Player.instance.SetWeaponOwn(weapon);
        DungonManager.Instance.BuildDungon(refresh: true);
        Player.instance.SetDungonBullet(11, DungonManager.DungonBulletPerGun);
        // Comes last because the actions use what was set up above. A name that is not a key of
        // Screens throws.
        Screens[Chosen]();
    }

    private static void Open() => Studio.Make("Prefabs/UI/DungonCanvas");

    private static void Walk(params int[] cells)
    {
        foreach (int cell in cells)
        {
            // Read before the battle is finished, so that MoveTo gets the cell he stood on until
            // then. The order of the cells is thus the route.
            int before = Player.instance.GetDungonStandInfoID();
            DungonManager.Instance.FinishBattleLevelCell(cell);
            DungonManager.Instance.MoveTo(cell, before);
        }
    }

    private static void Settle(bool won, int level = FirstHard, Action? then = null)
    {
        // The battle in PlayerProxy and the info handed to the panel carry the same level. When
        // the panel calls back, it is destroyed and the next step runs; without a next step it
        // stays on view.
        PlayerProxy.Instance.create(1, 100, 100, 100, level, Hand.RightHand, GameMode.Play, BattleType.TargetPractice, cellIndex: 5);
        SceneObject panel = Studio.Make("Prefabs/UI/DungonSettlePanel");
        panel.Require<DungonSettlePanel>().ShowWinOrFail(new BattlePlayerInfo { choosenFieldID = level, curScore = 320 }, won, () =>
        {
            if (then is null)
                return;
            panel.Destroy();
            then();
        });
    }
}
