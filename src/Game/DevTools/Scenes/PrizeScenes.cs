/*
 * Opens one screen that deals with rewards, purchases or results, picked by the name in Chosen.
 * OnStart brings every choice to the same starting point, with set sums of money and a fixed
 * number of levels won, and then runs the action stored in Screens. An action changes the player's
 * state where its screen needs it and then makes the panel, mostly through Make. Screens that
 * stand in the lobby go through OpenLobby, which writes a saved result for each level won. The
 * state is held by shared instances such as Player and PlayerProxy, so the order of these steps
 * matters.
 */
using Windage.Rewards;
using Windage.Rewards.Boxes;
using Windage.Rewards.Offers;
using Windage.Rewards.Results;
using Windage.Rewards.Tasks;
using Windage.Rewards.Treasures;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Start;
using Windage.Ui.Results;
using Windage.Ui.Widgets;

namespace Windage.DevTools.Scenes;

/// <summary>Everything to win, as a player with some gold behind him meets it; what he gets and pays is his.</summary>
[TestSceneFamily("Prize", Settles = 3)]
public sealed class PrizeScenes : Component, ITestSceneFamily
{
    /// <summary>
    /// Serves as the progress set in OnStart, as the default of OpenLobby and as the level of
    /// several results, so a change here moves all of them.
    /// </summary>
    private const int Level = 16;

    /// <summary>Its players have no items, so that the card is another.</summary>
    private const string NothingToTake = "Before a level with a reel", WeaponStage = "Before a weapon's stage";

    /// <summary>The first prize of a stage's reel, and the machine gun that it is.</summary>
    private const int FirstLent = 300, FirstGun = 41;

    /// <summary>
    /// The keys are also the names offered by Names. An action runs after the common setup in
    /// OnStart and may therefore override any of it, as "Treasure boxes with what the last one
    /// holds" does with the number of levels won.
    /// </summary>
    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Weapon in pieces"] = static () => RewardWeaponPanel.Open()!.OnInit(31),
        ["Weapon for a task"] = static () =>
        {
            // The weapon is made the player's before the panel for the same id opens.
            Player.instance.SetWeaponOwn(39);
            RewardWeaponPanel.Open()!.OnInitDirectWithTask(39);
        },
        ["Weapons for adverts"] = static () => Make("UnPack/AdRewardPanel").Require<AdRewardPanel>().OnShow(-1),
        ["Weapons unlocked"] = static () => Make("UnPack/UnlockPages").Require<UnlockPanel3D>().BatchActive([16, 24, 28, 30], static () => { }),
        ["Weapon unlocked on a card"] = static () => Make("UnPack/UnlockPanel").Require<UnlockPanel>().OnShow([24]),
        ["Weapons unlocked on a card"] = static () => Make("UnPack/UnlockPanel").Require<UnlockPanel>().OnShow([16, 24, 28, 30]),
        ["Reward box"] = static () => Make("UnPack/RewardBoxView").GetInChildren<RewardBoxViwe>()!.IsLevel5or10 = false,
        ["Reward box with a weapon"] = static () =>
        {
            RewardBoxViwe box = Make("UnPack/RewardBoxView").GetInChildren<RewardBoxViwe>()!;
            // The success is reported by a timer of 4 and not by an advert, so the box is seen
            // first as it stands before that call.
            Tween.Delay(4, box.AdSuccess, box.Object);
        },
        ["Slot machine"] = static () =>
        {
            Player.instance.SetKeys(3);
            Make("UnPack/SlotMachine");
        },
        ["Lottery"] = static () => Make("Prefabs/UI/LotteryPanel"),
        ["Lottery with nothing left to gather"] = static () =>
        {
            // Goes through the whole weapon table, so weapons added to it later are covered too,
            // and does so before the panel is made.
            foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
                Player.instance.SetWeaponOwn(weapon.id);
            Make("Prefabs/UI/LotteryPanel");
        },
        ["Tasks"] = static () =>
        {
            TaskManager.Instance.Init();
            // Reports 15 for each value of the enum, so a new kind of condition needs no change
            // here. Init comes before the reports, and the panel is made after them.
            foreach (TaskConditionType done in Enum.GetValues<TaskConditionType>())
                TaskManager.Instance.UpdateTaskPrograss(done, 15);
            Player.instance.AddTaskPoint(95);
            Make("UnPack/TaskPanel");
        },
        ["Treasure box"] = static () => Make("UnPack/TreasureCanvas").GetInChildren<TreasureAwardController>()!.OpenBox(DataManager.Instance.csvData.TreasureBox[0], 30, 1),
        ["Daily gold"] = static () =>
        {
            PlayerProxy.Instance.maxLevelPractice = 5;
            Player.instance.SetTodayCount(2);
            Make("UnPack/Dungeon/DailyGoldPanel");
        },
        ["No stamina"] = static () =>
        {
            Player.instance.SetHp(0);
            Make("UnPack/PhysicalVauleCountDownNew");
        },
        ["Advert announced"] = static () => UIManager.OnPlayInterstitialAd(static () => { }),
        ["Backpack"] = static () =>
        {
            Player.instance.SetWeaponOwn(11);
            Player.instance.SetFragmentCounts(14, 30);
            Player.instance.SetFragmentCounts(31, 12);
            Make("UnPack/BackpackPanelNew");
        },
        ["Backpack without prices"] = static () =>
        {
            // Set before the grant and the panel, so both run with the switch on.
            ContrastTest.IsRemoveCurrency.Value = true;
            Prizes.Grant(new RewardItemData(RewardItemType.WeaponFagments, 30, 14), "test");
            Player.instance.SetFragmentCounts(31, 12);
            Make("UnPack/BackpackPanelNew");
        },
        ["More power"] = static () =>
        {
            Player.instance.SetWeaponOwn(11);
            Player.instance.SetWeaponInfo(1, 10, 4);
            // The first rifle is done, and the next of its line waits.
            WeaponSaveInfo first = Player.instance.GetWeaponSaveInfo(34);
            // Weapon 14 is named as the successor, and the loop below then lifts each attribute of
            // this weapon to its limit. Both are done before the panel is made.
            first.NextWeaponID = 14;
            // The limit is the maxLevel of the attribute's entry for level 0, so each attribute
            // ends at its own maximum, whatever its level was.
            foreach (AttributeUpdateInfo attribute in first.AttributeLevel)
                attribute.AttributeLevel = Player.GetAttributeInfo(attribute.AttributeID, 0).maxLevel;
            Make("Prefabs/WeaponUpdate/WeaponStrengthen");
        },
        ["Backpack in a strip"] = static () =>
        {
            Player.instance.SetWeaponOwn(11);
            Player.instance.SetFragmentCounts(14, 30);
            Player.instance.SetTalentPoint(12);
            Make("UnPack/BackpackPanel");
        },
        ["Shop"] = static () => Make("UnPack/ShopPanel"),
        ["Shop with new weapons"] = static () =>
        {
            WeaponPurchase.SetWeaponState([14, 31]);
            // The id is assigned once Make has returned, so code of the panel that runs during its
            // creation does not see it yet.
            Make("UnPack/ShopPanel").Require<WeaponShopPanel>().unlockWeaponID = 7;
        },
        ["Shop with a weapon for adverts"] = static () =>
        {
            // The entry got from the table is changed in place: its price becomes 3 in the
            // currency of advert views, while the player's count is set to 1. This has to happen
            // before the shop is made.
            WeaponDefine weapon = DataManager.Instance.csvData.GetWeaponByid(14)!;
            (weapon.currentcyType, weapon.price) = ((int)CurrencyType.RewardAdView, 3);
            Player.instance.SetRewardAdViews(1);
            Player.instance.SetWeaponInStock(weapon.id);
            Make("UnPack/ShopPanel").Require<WeaponShopPanel>().unlockWeaponID = weapon.id;
        },
        ["Before a level"] = static () => OpenCard(28),
        [NothingToTake] = static () => OpenCard(13),
        ["Before a level with a better weapon"] = static () =>
        {
            foreach (int owned in (ReadOnlySpan<int>)[11, 22, 16])
                Player.instance.SetWeaponOwn(owned);
            // Picks among the weapons owned for the same level that the card then shows. The three
            // weapons must be given first to be among the candidates.
            EnterViewPanel.EquipBestWeapon(At(28));
            OpenCard(28);
        },
        [WeaponStage] = static () =>
        {
            Player.instance.BeginPractice();
            CsGameView.Open();
            // The card opens by itself once below; the button opens it anew with the same method,
            // so the reel can be met again without a restart of the scene.
            Studio.Buttons(new SceneObject("Again"), ("The card", OpenStage));
            OpenStage();
        },
        ["Box before a level"] = static () => Make("UnPack/EnterView").Require<EnterView>().showEnterView(DataManager.Instance.csvData.GetChallengeDataByID(7)!, static _ => { }),
        ["Articles"] = static () =>
        {
            ArticlePanel articles = Make("DevTools/Articles").GetInChildren<ArticlePanel>()!;
            articles.InitArticleDate();
            articles.LoadData();
            // Handlers are attached after LoadData, to the cells that exist by then. A click
            // empties only its own cell, since each handler captures the cell of its turn in the
            // loop.
            foreach (ArticleGrid cell in articles.Object.GetAllInChildren<ArticleGrid>())
                EventListener.Get(cell.Object).onClick += (_, _) => cell.ClearGrid();
        },
        ["Welcome gift"] = static () => GivingWeaponsPanel.Open(0)!.OnGiveCurrency(),
        ["Weapon as a gift"] = static () => GivingWeaponsPanel.Open(0)!.OnGiveWeapon(16, isFree: true),
        ["Flying icons"] = static () => Fly(Make("DevTools/FlightPanel"), 0),
        ["Stars over the battle"] = static () => Make("UnPack/SettlePanelOfWinNew").Require<GameWinSettle>()
            .Show(new PlayerShootParam { phase = ShootPhase.Silver, score = 262, goldItemRate = 2, residueBullets = 4 }, Level, static () => { }),
        ["Crown over the battle"] = static () => Make("UnPack/SettlePanelOfCrownNew").Require<GameWinSettle>()
            .Show(new PlayerShootParam { phase = ShootPhase.Crown, score = 391 }, 12, static () => { }),
        ["Supplies"] = static () =>
        {
            CountdownSettlement settle = CountdownSettlement.Open(null)!;
            settle.OnSettleRewardCurrency(1240, 12);
            settle.PalyEnterAni();
        },
        ["Result in the lobby"] = static () =>
        {
            OpenLobby();
            Player.instance.SetKeys(3);
            PlayerProxy player = PlayerProxy.Instance;
            // OpenLobby last stored the result of level 16 in shootParam, a win with the phase
            // Gold because 16 % 3 is 1. The with expression passes on a copy that differs only in
            // dropKey.
            World.Current.Scenes.FindComponent<GameView>()!.showWinOrlose(player.param, player.shootParam with { dropKey = true }, GameMediator.enterLevel);
        },
        ["Result with a gold box"] = static () =>
        {
            OpenLobby();
            // Matches the 250 dollars in the result below; change the two together.
            UIManager.TempCoins = 250;
            World.Current.Scenes.FindComponent<GameView>()!.showWinOrlose(PlayerProxy.Instance.param with { gameType = BattleType.ActualCombat },
                new PlayerShootParam { phase = ShootPhase.Gold, residueBullets = 4, getCurrencies = [new Currency { type = CurrencyType.Dollar, value = 250 }] }, static () => { });
        },
        ["Result with a chest"] = static () => ShowClassic(10, WinOrLose.Win),
        ["Result with gold"] = static () => ShowClassic(20, WinOrLose.Win),
        ["Result with an offer"] = static () => ShowClassic(Level, WinOrLose.Win),
        ["Result of a lost level"] = static () => ShowClassic(Level, WinOrLose.Lose),
        ["Lobby"] = static () => OpenLobby(),
        ["Treasure boxes with what the last one holds"] = static () =>
        {
            OpenLobby(won: 12);
            // The drawer is looked up when the delay ends, not while the lobby is still being
            // opened. It must be found by then, as the result is used without a check for null.
            Tween.Delay(1, static () =>
            {
                TreasureController drawer = World.Current.Scenes.FindComponent<TreasureController>()!;
                drawer.OnClickOpenBtn();
                // Takes the last box in the order of the children and clicks its button, after the
                // drawer has been opened.
                drawer.Boxes.GetAllInChildren<TreasureBoxCtrl>()[^1].Require<Button>().Click();
            });
        },
        ["Ground under a banner"] = static () =>
        {
            OpenLobby();
            Make("UnPack/AdExhibitionUI").Require<AdExhibitionUI>().OnShowBanner(90);
        },
        ["Free gold"] = static () => Make("Prefabs/UI/AdGetGoldPanel").Require<AdGetGoldPanel>().goldBaseNumber = 350,
    };

    public static IEnumerable<string> Names => Screens.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 10);
        // A value that is already there stays. Only an empty one is filled, by the chosen name,
        // and this is done before StartedGame.Ensure runs.
        if (ContrastTest.Wanted.Value.Length == 0)
            ContrastTest.Wanted.Value = Chosen is NothingToTake or WeaponStage ? "cards" : "everything";
        StartedGame.Ensure(Object.World);
        SplashView.InitQuitView();
        Player.instance.SetDollars(12_345, "test");
        Player.instance.SetDiamonds(40);
        PlayerProxy.Instance.maxlevel = Level;
        GlobalDataSource.Instance.SetChapter();
        // Runs last, so that an action finds the common state and can change it. A name that is no
        // key throws.
        Screens[Chosen]();
    }

    /// <summary>
    /// Fills in only the challenge data; the card of a weapon's stage is described by a stage id
    /// and an insert index instead, see OpenStage.
    /// </summary>
    private static StageWrapperData At(int level) => new() { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(level) };

    private static void OpenCard(int level) => EnterViewPanel.Open(At(level), GameMediator.EnterLevel);

    /// <summary>What its reel has brought is in hand there.</summary>
    private static void OpenStage() => EnterViewPanel.Open(new StageWrapperData { stageID = PracticeBattle.BeforeFirst + 1, stageInsertIndex = 13 }, static entry =>
    {
        // A result of 0 or less leaves the weapon in hand as it is. Otherwise the prize is turned
        // into a weapon by its distance from the first: 300 gives 41, and 302 gives 302 - 300 + 41
        // = 43.
        if (RewardRandomInfo.GetRewardItemID_stage(entry.stageID) is > 0 and var won)
            Player.instance.SetWeaponInUse(won - FirstLent + FirstGun);
        // Comes after the change of weapon, so the level is entered with the one won.
        GameMediator.EnterLevel(entry);
    });

    /// <summary>
    /// Makes a new instance at each call and gives it no parent. A path that finds no template
    /// fails here at once.
    /// </summary>
    private static SceneObject Make([Names<Template>] string path) => Resources.Load<Template>(path)!.Instantiate();

    /// <summary>Again and again.</summary>
    private static void Fly(SceneObject panel, int gold)
    {
        // GetOrAdd lets each later round use the component that the first one added.
        UICurrencyTextChange purse = panel["Gold/Value"].GetOrAdd<UICurrencyTextChange>();
        purse.RefreshCurrency(gold);
        panel["Thrown"].Require<FlyIconAnim>().Play();
        panel["Burst"].Require<UIFlyCurrency>().FlyCurrency(panel["Gold"].Rect!.ScreenPoint, () =>
        {
            // The purse counts up only when the burst reports back, from 0 to 350, then to 700 and
            // so on. The next round starts from a timer and carries the new sum as its argument,
            // so the calls do not nest.
            purse.RefreshCurrencyWithAnim(gold + 350);
            Tween.Delay(1, () => Fly(panel, gold + 350), panel);
        });
    }

    /// <summary>The older form of a result, of the level just won for the first time.</summary>
    private static void ShowClassic(int level, WinOrLose outcome)
    {
        Player.instance.SetWeaponInStock(31);
        // Must come before the lookup of GameView, and it leaves the result of this level in
        // shootParam for the last line to copy.
        OpenLobby(level);
        GameView lobby = World.Current.Scenes.FindComponent<GameView>()!;
        SceneObject panel = Make("UnPack/WinOrLosePanel");
        panel.SetParent(lobby.Object, keepWorld: false);
        // The map is hidden and the background for the outcome shown before the panel gets its
        // result.
        lobby.ShowMap(false);
        lobby.bGView.showWinOrLoseBg(outcome);
        // Only the outcome and the score are replaced. The phase stays as OpenLobby wrote it,
        // which is Gold for 10, 16 and 20, as none of them divides by 3.
        panel.Require<IResultPanel>().showWinOrLose(PlayerProxy.Instance.shootParam with { winLose = outcome, score = 84 }, GameMediator.enterLevel);
    }

    /// <summary>With so many levels won.</summary>
    private static void OpenLobby(int won = Level)
    {
        PlayerProxy.Instance.maxlevel = won;
        // One round for each level: create starts the entry, shootParam gives it a result, and
        // Save stores it, so the three must keep this order. Every third level gets a crown: with
        // 16 won these are 3, 6, 9, 12 and 15. With 0 nothing is saved.
        for (int level = 1; level <= won; level++)
        {
            PlayerProxy.Instance.create(1, 1, 1, 1, level, PlayerProxy.Instance.curHand, GameMode.Play, BattleType.TargetPractice);
            PlayerProxy.Instance.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = level % 3 == 0 ? ShootPhase.Crown : ShootPhase.Gold };
            PlayerProxy.Instance.Save();
        }
        // Asked after the loop, when the levels are saved, so what is earned can be worked out
        // from them.
        foreach (int weapon in VersionUpgradeAdapter.Earned(UIManager.rewardWeaponList))
            Player.instance.SetWeaponOwn(weapon);
        UIBookMarkPanel.Open()!.OnClickBtnTargetPractice();
    }
}
