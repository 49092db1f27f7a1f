using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>The menus as a player with some levels behind him meets them.</summary>
[TestSceneFamily("Menu")]
public sealed class MenuScenes : Component, ITestSceneFamily
{
    private const int BusyText = 60017;

    private static readonly Dictionary<string, Action> Screens = new()
    {
        ["Map"] = static () => OpenMap(levels: 10, won: 7),
        ["Map with a reward"] = static () =>
        {
            // It was won at the map's edge.
            (UIManager.TempCoins, UIManager.TempDiamonds) = (350, 5);
            Global.currLevel = 5;
            OpenMap(levels: 10, won: 4);
        },
        ["Map of a beginner"] = static () => OpenMap(levels: 10, won: 0),
        ["Map of a whole chapter"] = static () => OpenMap(levels: 30, won: 30),
        ["Map after free gold"] = static () =>
        {
            Player.instance.ResetAdDayCount();
            Player.instance.UseAds(DayKey.GetGoldFree, Utils.GetCurrentTimeUnix());
            OpenMap(levels: 30, won: 20);
        },
        ["Map of the second chapter"] = static () =>
        {
            DataManager.Instance.csvData.Chapter[1].StarNumber = DataManager.Instance.csvData.Chapter[1].medalNumber = 0;
            OpenMap(levels: 60, won: 44);
        },
        ["Map of a chapter that opens"] = static () => OpenChapter(won: 22),
        ["Map before the last level of a chapter"] = static () => OpenChapter(won: 29),
        ["Map after the end of a chapter"] = static () => OpenChapter(won: 30),
        ["Map after the end of the second chapter"] = static () => OpenChapter(won: 60),
        ["Map after the last level"] = static () => OpenChapter(won: 90),
        ["Map without chapters"] = static () =>
        {
            StateLinks.Instance.Switches = new EverythingOn();
            Global.preScene.Value = SceneName.SplashScene;
            OpenMap(levels: 30, won: 8);
        },
        ["Map with all there is"] = static () =>
        {
            StateLinks.Instance.Switches = new EverythingOn();
            OpenMap(levels: 60, won: 55);
        },
        ["Map without tabs"] = static () =>
        {
            Grow(levels: 10, won: 7);
            new SceneObject("Lobby").Add<GameLoaded>();
        },
        ["Levels by page"] = static () =>
        {
            OpenMap(levels: 45, won: 7);
            ChallengeManager levels = ChallengeManager.Instance;
            levels.InitChallengeData();
            SceneObject root = new SceneObject("Pages");
            root.Add<Canvas>().Order = 55;
            Resources.Load<Template>("UnPack/ChallengeView")!.Instantiate(root).Require<ChallengeView>()
                .showChallenge([.. levels.commonChallengeData.Values.SelectMany(WithStages)]);

            // A weapon's stage after each fifth level.
            static StageWrapperData[] WithStages(ChallengeDataDefine row) => row.ID % 5 > 0 ? [new StageWrapperData { challengeData = row }]
                : [new StageWrapperData { challengeData = row }, new StageWrapperData { stageID = row.ID / 5, stageInsertIndex = row.ID }];
        },
        ["Loading"] = static () =>
        {
            AppFacade.Instance.SendNotification(EventsEnum.LOADING, "mute", "in");
            AppFacade.Instance.SendNotification(EventsEnum.LOADPRO, 0.6f);
        },
        ["Pause"] = static () =>
        {
            EnterScene(SceneName.Bake_Grassmap);
            Global.currLevel = 3;
            AppFacade.Instance.SendNotification(EventsEnum.QUIT);
        },
        ["Quit"] = static () => AppFacade.Instance.SendNotification(EventsEnum.QUIT),
        ["Before a level"] = static () => ShowCard(12),
        ["Before a level with a free draw"] = static () => ShowCard(13),
        ["Before a level with items"] = static () => ShowCard(28),
        ["Before a hunt"] = static () => ShowCard(GlobalConstans.FirstHunt),
        ["Settings of who has rated"] = static () =>
        {
            Global.assessmentLevel = -1;
            OpenMap(levels: 10, won: 3);
            Tween.Delay(0.5f, static () => World.Current.Scenes.FindComponent<UISettingPanel>()!.OnClickSetting());
        },
        ["Rating"] = static () => ToEvaluate.Open(null),
        ["Lost"] = static () =>
        {
            Player.instance.SetHp(3);
            PlayerProxy.Instance.create(1, 100, 100, 100, 12, PlayerProxy.Instance.curHand, GameMode.Play, BattleType.TargetPractice);
            PlayerProxy.Instance.shootParam = new PlayerShootParam { winLose = WinOrLose.Lose, phase = ShootPhase.Fail };
            Make("UnPack/FailPanel").Require<FailPanel>().OnInit(PlayerProxy.Instance, null, null);
        },
        ["Something went wrong"] = static () => Make("UnPack/ErrorView"),
        ["Pause page"] = static () => Make("UnPack/PausePanelCS").Require<PausePanelManager>().OnPause(),
        ["Settings"] = static () => Make("UnPack/SettingView").GetInChildren<SettingView>()!.switchFullSetting(),
        ["Settings in a corner"] = static () => Make("UnPack/SettingPanel").GetInChildren<SettingPanel>()!.switchFullSetting(),
        ["Items got"] = static () =>
        {
            UIGetTips popup = UIGetTips.Open(4)!;
            Vector2 foot = new(Screen.Width / 2f, 60);
            popup.OnInIt(new UIGetItem(20, 0, GetItemType.AddBullet), foot, foot, foot, foot);
            popup.OnInIt(new UIGetItem(1, 11, GetItemType.AddWeaponEquipment), foot, foot, foot, foot);
            popup.OnInIt(new UIGetItem(1, 4, GetItemType.AddLevelItem), foot, foot, foot, foot);
            popup.OnInitWeapon(new UIGetItem(1, 14, GetItemType.AddWeaponEquipment));
        },
        ["Short word"] = static () => Make("UnPack/UITips").Require<UITips>().PlayAnimation(UITips.TipType.NoCoins),
        ["New weapon"] = static () => ShowWeapon(14, WeaponUnlockType.Normal),
        ["New weapon for sale"] = static () => ShowWeapon(24, WeaponUnlockType.RewardBox),
        ["New weapon in a crate"] = static () => ShowWeapon(36, WeaponUnlockType.Shop),
        ["Not saved"] = static () => SaveNotice.Show("The disk is full: please make room."),
        ["Saved again"] = static () => SaveNotice.Show(null),
        ["Tip"] = static () => AlertTips.ShowTips(Texts.GetLanguage(BusyText)),
    };

    public static IEnumerable<string> Names => Screens.Keys;

    [Hidden] public string Chosen { get; set; } = "";

    protected override void OnStart()
    {
        Studio.Lawn(Object, 900);
        Studio.Look(Object, Vector3.UnitY * 4, 30);
        DataManager.Instance.InitData();
        foreach (string lasting in SplashView.LastingScreens)
            Resources.Load<Template>(lasting)!.Instantiate(Object);
        EnterScene(SceneName.GameScene);
        Screens[Chosen]();
    }

    /// <summary>As for a player with every feature that is off.</summary>
    private sealed class EverythingOn : ISwitches
    {
        public bool IsOpenTask => true;
        public bool AddGameMate => true;
        public bool AddDungeonExpedition => true;
        public bool AddLottery10 => true;
        public bool IsOpenRanking => true;
        public bool IsNoStab => false;
        public bool IsOriginalMap => false;
    }

    private static SceneObject Make([Names<Template>] string path) => Resources.Load<Template>(path)!.Instantiate();

    private static void ShowCard(int level) =>
        EnterViewPanel.Open(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(level) }, static _ => { });

    private static void ShowWeapon(int id, WeaponUnlockType type) =>
        Make("UnPack/Gain_weaponNew").Require<PurchaseSuccess>().OnShow(DataManager.Instance.csvData.GetWeaponByid(id)!, type);

    private static void OpenChapter(int won)
    {
        for (int hunt = GlobalConstans.FirstHunt; hunt < GlobalConstans.FirstHunt + won / 6; hunt++)
            Win(hunt, ShootPhase.Gold);
        OpenMap(levels: won, won);
    }

    private static void OpenMap(int levels, int won)
    {
        Grow(levels, won);
        Resources.Load<Template>("Prefabs/UI/UIBookMarkPanel")!.Instantiate().Require<UIBookMarkPanel>().OnClickBtnTargetPractice();
    }

    /// <summary>A player who has won so many levels, of so many.</summary>
    private static void Grow(int levels, int won)
    {
        TableData tables = DataManager.Instance.csvData;
        for (int level = 1; level <= levels; level++)
            Add(level, GameType.Common);
        for (int hunt = GlobalConstans.FirstHunt; hunt < GlobalConstans.FirstHunt + levels / 6; hunt++)
            Add(hunt, GameType.Animal);
        for (int level = 1; level <= won; level++)
            Win(level, (ShootPhase)(2 + level * 3 % 4));
        if (won > 0)
            Win(GlobalConstans.FirstHunt, ShootPhase.Gold);

        void Add(int id, GameType type)
        {
            int number = id % (GlobalConstans.FirstHunt - 1);
            if (!tables.Level.Has(id))
                tables.Level.Add(id, new LevelDefine { ID = id, realID = number, gameType = (int)type, fittedWeapon = number % 4 == 0 ? 5 : 4 });
            if (!tables.ChallengeData.Has(id))
                tables.ChallengeData.Add(id, new ChallengeDataDefine { ID = id, ConstraintType = number % 9 == 0 ? 1 : 2 });
        }
    }

    private static void EnterScene(string name) =>
        GamePlayFSM.Instance.handleStateChg(new StateParam<GameState> { obj = new LevelChanged("", name) }, GameState.LevelChanged);

    private static void Win(int level, ShootPhase medal)
    {
        PlayerProxy player = PlayerProxy.Instance;
        player.create(1, 100, 100, 100, level, player.curHand, GameMode.Play, BattleType.TargetPractice);
        player.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = medal };
        player.Save();
    }
}
