/*
 * Brings up one rare part of the battle screen, chosen by name. OnStart either opens a panel by
 * itself or prepares the player and the flags and opens a battle. In a battle, Tick clicks through
 * the entry panels, waits for a ShootView whose shooter is idle and runs the action found under
 * the name. Names in AgainAndAgain are repeated, those in Once run a single time, and those in
 * FromTheStart have no action, as OnStart has done their work.
 */
using Windage.Ui.Hud.LevelItems;
using Windage.Ui.Hud.Pieces;
using Windage.Ui.Hud.Stock;

namespace Windage.DevTools.Scenes;

/// <summary>What a battle's screen shows only now and then, over a battle.</summary>
[TestSceneFamily("Hud", Settles = 7)]
public sealed class HudScenes : Component, ITestSceneFamily, IWeaponList
{
    /// <summary>
    /// Seconds between two runs of a repeated action; "Progress" also passes it on as the length of
    /// its preparation.
    /// </summary>
    private const float Again = 6;
    private const int Bow = 39, Windy = 13;

    /// <summary>
    /// The score of 262 lies above all three marks, 100, 200 and 220, which agrees with the Gold
    /// phase. Both endings in Once share this one object.
    /// </summary>
    private static readonly PlayerShootParam Won = new()
    {
        score = 262, phase = ShootPhase.Gold, CopperScore = 100, SilverScore = 200, GoldScore = 220,
        getCurrencies = [new Currency { type = CurrencyType.Dollar, value = 35 }], allCurrencies = [new Currency { type = CurrencyType.Dollar, value = 350 }],
    };

    /// <summary>They begin with the battle, or need none.</summary>
    private static readonly string[] FromTheStart = ["Stock", "Refill", "Dungeon refill", "Guide", "Crown guide", "Arrows", "Companions"];

    /// <summary>
    /// These actions meet the same view again and again, so each must bear being run on what its
    /// last run left behind. A name belongs in one table only, because Tick looks in Once first.
    /// </summary>
    private static readonly Dictionary<string, Action<ShootView>> AgainAndAgain = new()
    {
        ["Head shot"] = static view => Piece<HeadShotCtrl>(view).OnHeadShot(view.mMediator.CurPlayer),
        ["Award"] = static view =>
        {
            // The award is entered under the player's chosen field first, so that CheckCurrAward
            // finds it there.
            Global.awardDic.Value[view.mMediator.CurPlayer.choosenFieldID] = 2;
            Piece<AwardInfo>(view).CheckCurrAward(view.proChallengData!);
        },
        ["Reward offer"] = static view => Piece<RewardInfoContrl>(view).Offer(),
        ["Reward"] = static view =>
        {
            // The offer is made anew each time, and then answered as if it had been watched.
            Piece<RewardInfoContrl>(view).Offer();
            Piece<RewardInfoContrl>(view).OnWatched(true);
        },
        ["Weapon prize"] = static view => Piece<RewardInfoContrl>(view).OnRewardWeapon(11),
        ["Small gains"] = static view =>
        {
            // The first tip starts from a target in the world, the second is placed in the
            // interface and needs no target.
            ItemTips.ShowItemTips(ItemTips.TipsType.Gold, 5, First(view), view.Require<Canvas>());
            ItemTips.ShowItemTipsInUI(ItemTips.TipsType.Heart, 1, default, view.Require<Canvas>());
        },
        ["Gold words"] = static view =>
        {
            foreach (TargetObject target in view.targetMgr!.GetRoundTargets(0))
                Piece<FightFloatingWordContrl>(view).FloatingWords(new Currency { type = CurrencyType.Dollar, value = 35 }, target);
        },
        ["Crown target"] = static view =>
        {
            // The mark goes on each target of the round, but the logo below floats from the first
            // one only.
            foreach (TargetObject target in view.targetMgr!.GetRoundTargets(0))
                target.targetCtrl!.IsCrownTarget = true;
            // A shot that hits one does the same.
            Piece<FightFloatingWordContrl>(view).FloatingTargetLogo(view, First(view).getWorldPos());
        },
        ["Circle"] = static view =>
            BattleDataSource.Instance.SetCircle(true, UIBaseController.Instance!.GetLayerTransform(UILayer.Noraml).ToWorld(BattleDataSource.Instance.PlaceOnPanels(First(view).getWorldPos())), 1.5f),
        ["Progress"] = static view => Piece<UIProgressTip>(view).OnPrepareShoot(Again),
        ["Damage"] = static view =>
        {
            // One ShootData serves the whole round. The loop turns isCrit over before each text,
            // so critical and plain damage alternate from target to target.
            ShootData shot = ShootData.GetData(default, default, default, default, 1, EnvMaterials.None, HitObjectType.None, 0);
            foreach (TargetObject target in view.targetMgr!.GetRoundTargets(0))
            {
                ShootResult hit = ShootResult.GetData(target.m_targetData.ID, default, default, 1, -1, 1, null, default, Location.None);
                (shot.hitDamage, shot.isCrit) = (120, !shot.isCrit);
                BattleLinks.Instance.ShowDamageText(hit, shot, target);
            }
        },
    };

    /// <summary>
    /// These open or close something that should then stay, so Tick runs them once and no more.
    /// </summary>
    private static readonly Dictionary<string, Action<ShootView>> Once = new()
    {
        ["Weapons"] = static view =>
        {
            // The icon is brought up to date before the click, which goes through the button as a
            // player's would.
            view.CheckSwitchWeaponIcon();
            view.btn_weapon!.Require<Button>().Click();
        },
        ["Enemy"] = static view =>
        {
            // The attack takes half of m_life, so that the bar shows a loss. If no bar is created,
            // the step is passed over.
            LifebarManager.CreatEnemyLifebar(First(view))?.OnMonsterAttacked(First(view).m_life / 2);
            LifebarManager.CreatBlastTip(First(view));
        },
        ["Items in force"] = static view =>
        {
            // The level follows from the item: 6 gives level 2, and 5 gives level 1.
            foreach (int item in (ReadOnlySpan<int>)[6, 5])
                Resources.Load<Template>("UnPack/ItemBuff")!.Instantiate(view.gobuff).Require<ItemBuffController>().InitData(item, LevelItemManager.GetLevelItemsByID(item).itemIcon!, level: item - 4, showEffect: true);
        },
        ["Where to touch"] = static view => Piece<TargetStateContrlUI>(view).ShowOrHideTapTips(true),
        ["Stars over the battle"] = static view =>
        {
            // The battle's own interface is closed first, and the result is then shown over the
            // battle.
            BattleDataSource.Instance.CloseBattleUI();
            view.SettleOfWin(Won, null);
        },
        ["Box over the battle"] = static view =>
        {
            BattleDataSource.Instance.CloseBattleUI();
            view.CountdownLevelSettle(Won);
        },
        ["Keep hunting"] = static view =>
        {
            // The score has to be set before OnShow, so that the panel opens with it in place.
            view.mMediator.CurPlayer.curScore = 210;
            Piece<ResurrectionPanel>(view).OnShow();
        },
    };

    /// <summary>
    /// Tick does nothing before this time. It starts at zero, so nothing holds back the first tick.
    /// </summary>
    private float next;

    /// <summary>
    /// Entries of the two tables appear here by themselves; a name that only OnStart handles has to
    /// be added to FromTheStart by hand.
    /// </summary>
    public static IEnumerable<string> Names => [.. FromTheStart, .. AgainAndAgain.Keys, .. Once.Keys];

    [Hidden] public string Chosen { get; set; } = "";
    /// <summary>
    /// The same two weapons get their bullets set for "Stock": 37 for weapon 1 in OnStart and none
    /// for weapon 11 in ShowStock.
    /// </summary>
    IReadOnlyList<int> IWeaponList.owendWeaponList => [1, 11];
    WeaponType IWeaponList.weapon_Type => WeaponType.Riflt_Range;
    [Hidden] public DynamicWeaponItem? Selected { get; set; }

    protected override void OnStart()
    {
        // Comes first, because the weapon below is read from the tables.
        StartedGame.LoadTables();
        WeaponDefine weapon = DataManager.Instance.csvData.GetWeaponByid(1)!;
        Player.instance.SetWeaponBulletCount(weapon.id, 37);
        Player.instance.OnBulletsRestore(weapon.id, Utils.timestamp);
        switch (Chosen)
        {
            case "Stock":
                ShowStock(weapon);
                break;
            case "Refill":
                BuyBulletsPanel.Open(weapon, default, static () => { });
                break;
            case "Dungeon refill":
                DungonBulletsPanel.OpenForAd(weapon.id, default, static () => { });
                break;
            default:
                // Both flags are written for each battle, true or false, so that a value from an
                // earlier scene does not linger. They have to be set before the battle opens.
                UIManager.isGuideVersion.Value = Chosen is "Guide" or "Crown guide" or "Progress";
                UIManager.isNewCrownSettle.Value = Chosen == "Crown target";
                // Tick does its work inside the battle, so this object must live through the load
                // that opens it.
                Object.SurviveLoads();
                if (Chosen == "Arrows")
                {
                    Player.instance.SetWeaponOwn(Bow);
                    Player.instance.SetWeaponInUse(Bow);
                }
                if (Chosen == "Weapons")
                    foreach (int id in (ReadOnlySpan<int>)[7, 11, 16, 17])
                        Player.instance.SetWeaponOwn(id);
                if (Chosen == "Companions")
                    GatherCompanions();
                // The battle opens last, when the weapons, flags and companions are in place.
                // Names that need no particular level get level 1.
                BattleScenes.Open(Chosen switch { "Progress" => 2, "Crown guide" or "Crown target" => 4, "Companions" => Windy, "Arrows" => 10001, _ => 1 });
                break;
        }
    }

    /// <summary>All of them have joined, and the wind blows.</summary>
    private static void GatherCompanions()
    {
        Monetisation.Switches.ContrastTest.Wanted.Value = "everything";
        // The highest level reached is set to the one that "Companions" opens.
        PlayerProxy.Instance.maxlevel = Windy;
        foreach (int piece in DataManager.Instance.csvData.GameMate.SelectMany(static mate => mate.equipments))
            Player.instance.AddEquipmentFragments(piece, 99);
    }

    private void ShowStock(WeaponDefine weapon)
    {
        // Weapon 11 is emptied before the panel is made, so the rows are filled from the new
        // count.
        Player.instance.SetWeaponBulletCount(11, 0);
        Player.instance.OnBulletsRestore(11, Utils.timestamp);
        SceneObject panel = Resources.Load<Template>("DevTools/StockPanel")!.Instantiate(Object);
        panel["Gauge"].Require<UIWeaponBulletInfo>().OnWeaponChange(weapon);
        for (int i = 0; i < panel["List"].ChildCount; i++)
            panel["List"].Child(i).Require<DynamicWeaponItem>().onUpdateItem(i);
        panel["Arrows"].Require<ArrowCountInfo>().Init(3, 5);
    }

    protected override void Tick()
    {
        // Covers both the pause after a click on an entry panel and the pause between two runs.
        if (Time.Now < next)
            return;
        // There is no return after the click: the search below still takes place in this tick, and
        // if it succeeds it sets next anew.
        if (EntryPanels.Next() is { } leadsOn)
        {
            leadsOn.Click();
            next = Time.Now + 1;
        }
        // The pattern fails when there is no view, no shooter or a shooter that is not idle.
        // Nothing is used up then, and a later tick tries again.
        if (World.Current.Scenes.FindComponent<ShootView>() is not { shooter: { status: Battle.Shooter.Shooter.Shoot_Status.Idle } } view)
            return;
        // A run at second 10 is followed by one at 16, while a name in Once is put off for good. A
        // name in neither table yields null, and nothing is invoked.
        next = Once.ContainsKey(Chosen) ? float.MaxValue : Time.Now + Again;
        (Once.GetValueOrDefault(Chosen) ?? AgainAndAgain.GetValueOrDefault(Chosen))?.Invoke(view);
    }

    /// <summary>
    /// Inactive objects are searched too, since these pieces are often hidden until needed. A piece
    /// that is missing comes back as null and fails in the caller.
    /// </summary>
    private static T Piece<T>(ShootView view) where T : class => view.Object.GetInChildren<T>(inactive: true)!;

    /// <summary>
    /// The first round must hold at least one target, or the index throws.
    /// </summary>
    private static TargetObject First(ShootView view) => view.targetMgr!.GetRoundTargets(0)[0];
}
