using Windage.Ui.Hud.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>The card before a level: which one it is, what it wishes of the weapon, and the way in or back.</summary>
public class EnterViewPanel : Component
{
    private const string Comes = "EnterLevelAni_1", Leaves = "EnterLeveLdisappearAni", Refill = "UnPack/PhysicalVauleCountDownNew";

    /// <summary>From this level on there is a reel; there it turns for nothing.</summary>
    private const int getAwardLevel = 13;

    /// <summary>So many bullets a weapon needs to be worth taking.</summary>
    private const int EnoughBullets = 4;

    protected StageWrapperData? mWrapperData { get; private set; }
    private Action<StageWrapperData>? mLoadWoker;

    /// <summary>The weapon falls short of the level's wish.</summary>
    private bool mDisplayEnterPop;

    [Child("Dialog/Card/Title/Text")] public Label StageNum { get; set; } = null!;
    [Child("Dialog/Card/weaponType")] public Image weaponType { get; set; } = null!;

    /// <summary>In place of the number, for a weapon's stage.</summary>
    [Child("Dialog/Card/StageIcon")] public SceneObject StageIcon { get; set; } = null!;

    /// <summary>The level goes against the clock.</summary>
    [Child("Dialog/Card/Clock")] public SceneObject horizontalStripe { get; set; } = null!;
    [Child("Dialog/Card/recommandPanel")] public SceneObject recommandPanel { get; set; } = null!;

    /// <summary>Says what a weapon that is too weak means.</summary>
    [Child("Dialog/Card/recommandPanel/Wish")] public Button m_stateNoImage { get; set; } = null!;
    [Child("Dialog/Card/btnPlay")] public Button btnPlay { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    [Child("Dialog/Card/Draw", Optional = true)] public RandomDrawManager? randomManager { get; set; }

    public Sprite? commonWeapon { get; set; }
    public Sprite? sprayer { get; set; }
    public Sprite? gatlin { get; set; }

    protected static bool IsUseLevelItem => BattleLinks.Instance.IsUseLevelItem;

    /// <summary>From the map into a level. Where things can be taken along, that is chosen in the field; else its card comes first.</summary>
    public static void Enter(StageWrapperData entry)
    {
        if (IsUseLevelItem && entry.challengeData is { } challenge)
            GlobalDataSource.Instance.EnterLevel(challenge.ID);
        else
            Open(entry, GameMediator.EnterLevel);
    }

    /// <param name="wrapperData">The level, or a weapon's stage.</param>
    /// <param name="worker">Leads into it.</param>
    public static void Open(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        // Hunts have neither things to take along nor a reel.
        string card = wrapperData.IsAnimal ? "UnPack/HuntEnterInfo" : IsUseLevelItem ? "UnPack/LeveLEnterInfoForUseItem" : "UnPack/LeveLEnterInfo";
        if (Resources.Load<Template>(card)?.Instantiate().Get<EnterViewPanel>() is { } panel)
            panel.showEnterView(wrapperData, worker);
        else
            worker(wrapperData);
    }

    protected override void OnCreated()
    {
        btnPlay.Clicked += OnClickEnter;
        btnClose.Clicked += CloseSelf;
        // Beside the card is a way back, too; not while the reel turns, for who taps an advert away twice.
        Object["Dialog/Shade"].Add<Button>().Clicked += () =>
        {
            if (btnPlay.Interactable)
                CloseSelf();
        };
        m_stateNoImage.Clicked += static () => Global.TipOfNoEnoughCoin?.TipsOfDIY(Texts.GetLanguage(60011));
        EventBus.AddListener(RandomDrawManager.CloseRoll, RandomAnimationComplete, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(RandomDrawManager.CloseRoll, RandomAnimationComplete);

    public virtual void showEnterView(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        (mWrapperData, mLoadWoker) = (wrapperData, worker);
        horizontalStripe.Active = wrapperData.challengeData?.ConstraintType == (int)Enum_ConstraintType.Time;
        recommandPanel.Active = mDisplayEnterPop = false;
        StageIcon.Active = wrapperData.level is null;
        if (wrapperData.level is { } level)
        {
            StageNum.Text = $"{Texts.GetLanguage(wrapperData.IsAnimal ? 40007 : 60013)} {level.realID}";
            weaponType.Sprite = ((WeaponType)level.fittedWeapon).IsShotgun() ? sprayer : commonWeapon;
            Player.instance.SetShotgunRangeRatio(1);
            ShowRecommandInfo(level);
        }
        else
        {
            StageNum.Text = "";
            weaponType.Sprite = gatlin;
        }
        if (!recommandPanel.Active)
            CloseUp(recommandPanel);
        Require<ClipPlayer>().Play(Comes);
        if (randomManager is { } draw)
            EnterAniPlay(draw, wrapperData);
    }

    /// <summary>No room is kept for what isn't there.</summary>
    protected static void CloseUp(SceneObject row) => row.Parent!.Rect!.SizeDelta -= new Vector2(0, row.Rect!.Size.Y);

    /// <summary>Where the reel is new it comes first of all.</summary>
    private void EnterAniPlay(RandomDrawManager draw, StageWrapperData entry)
    {
        bool isHasTrial = entry.level is null ? CheckTrialWeapon_stage(draw, entry.stageID) : CheckTrialWeapon(draw, entry.ID);
        int level = entry.level is null ? entry.stageInsertIndex : entry.ID;
        draw.goUnlock.Object["Text"].Require<Label>().Text = $"{Texts.GetLanguage(60013)} {getAwardLevel}";
        draw.Turns += () => btnPlay.Interactable = false;
        draw.btnAD.Asked += () => btnPlay.Interactable = false;
        draw.btnAD.Over += () => btnPlay.Interactable = true;
        btnPlay.Object.Active = level != getAwardLevel || isHasTrial;
        if (level < getAwardLevel)
            draw.PlayTipAni();
        else if (!isHasTrial)
            draw.PlayEnterAni(level, getAwardLevel);
    }

    /// <summary>Whether the reel has given something for the level already. Then it shows that, else what there is to win.</summary>
    private static bool CheckTrialWeapon(RandomDrawManager draw, int level)
    {
        int won = RewardRandomInfo.GetRewardItemID(level);
        if (won > 0)
            draw.OnHaveBeenRewarded(won);
        else
            draw.SetExhibitionInfo(level);
        return won > 0;
    }

    private static bool CheckTrialWeapon_stage(RandomDrawManager draw, int stageID)
    {
        int won = RewardRandomInfo.GetRewardItemID_stage(stageID);
        if (won > 0)
            draw.OnHaveBeenRewarded_stage(won);
        else
            draw.SetExhibitionInfo_stage(stageID);
        return won > 0;
    }

    /// <summary>It is celebrated, but for players with items: they still have some to choose.</summary>
    private void RandomAnimationComplete()
    {
        btnPlay.Interactable = btnPlay.Object.Active = true;
        if (mWrapperData is not { } entry)
            return;
        if (entry.level is { } level)
            ShowRecommandInfo(level);
        if (IsUseLevelItem || Resources.Load<Template>("UnPack/RandomRewardExhibition")?.Instantiate(Object).Get<RandomRewardExhibition>() is not { } won)
            return;
        Object["Dialog"].Active = false;
        won.btn_enter.Clicked += NoPopEnterLevel;
        won.btn_close.Clicked += Object.Destroy;
        if (entry.level is null)
            won.OnExhibitionReward_stage(entry.stageID);
        else
            won.OnExhibitionReward(entry.ID);
    }

    /// <summary>The first of the level's wishes, against the weapon that the player would take.</summary>
    protected void ShowRecommandInfo(LevelDefine level)
    {
        Global.currLevel = level.ID;
        WeaponAttributeData.instance.currentUseWeaponType = (WeaponType)level.fittedWeapon;
        if (!StateLinks.Instance.Switches.IsWeaponLevelUp || BattleDataSource.Instance.WeaponAttributeData() is not [{ value: >= 1 } wish, ..])
            return;
        // A weapon won for this level is always good enough.
        if (RewardRandomInfo.CheckReward(level.ID) != LotteryResults.RewardNone)
            wish = wish with { state = WishState.None };
        recommandPanel.Active = true;
        WeaponChallengeUI_ItemUI row = new(m_stateNoImage.Object);
        row.InitData(wish.type);
        if (RewardRandomInfo.GetRewardWeapon(level.ID) is > 0 and var drawn)
            row.Show(wish, WeaponAttributeData.instance.GetWeaponAttributeValue(drawn, wish.type));
        else
            row.Show(wish);
        m_stateNoImage.Enabled = mDisplayEnterPop = wish.state != WishState.None;
    }

    /// <summary>A weapon that is too weak is asked about first, unless another one was won for the level.</summary>
    public void OnClickEnter()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (mDisplayEnterPop && mWrapperData?.level is { } level && RewardRandomInfo.CheckReward(level.ID) != LotteryResults.RewardWeapon
            && LeveLEnterInfo_Pop.Open(mWrapperData, mLoadWoker!) is { } pop)
        {
            pop.enterEvent = OnEnterLevel;
            Object.Active = false;
            pop.closed = Object.Destroy;
            return;
        }
        NoPopEnterLevel();
    }

    public void NoPopEnterLevel()
    {
        OnEnterLevel();
        EventBus.Broadcast("UI_OPEN", UIEnum.Battle);
    }

    /// <summary>Without a heart left there is another card first, which waits for one.</summary>
    public void OnEnterLevel()
    {
        if (Player.instance.hp < 1 && !BattleLinks.Instance.IsOpenRanking && OptionalScreens.Make(Refill) is not null)
        {
            Object.Destroy();
            return;
        }
        if (mWrapperData is not { } level)
            return;
        TakeItems(level);
        // The air is calm for who comes by a card, but not where every way leads over one: that would be a game without wind.
        if (IsUseLevelItem && level.level is not null)
            ShootView.IsOpenWindEnter.Value = false;
        BattleDataSource.Instance.decidedLevel = level.ID;
        mLoadWoker?.Invoke(level);
    }

    /// <summary>Who still has the first weapon of the level's kind in use gets the best that he owns, unless one was won for the level.</summary>
    public static void EquipBestWeapon(StageWrapperData entry)
    {
        Player player = Player.instance;
        if (entry.level is not { } level || RewardRandomInfo.CheckReward(level.ID) == LotteryResults.RewardWeapon
            || player.GetWeaponInUse((WeaponType)level.fittedWeapon) != Player.FirstWeapon((WeaponType)level.fittedWeapon))
            return;
        WeaponDefine? best = DataManager.Instance.csvData.Weapon
            .Where(row => row.isCommon >= 1 && row.weaponType == level.fittedWeapon && player.IsWeaponOwn(row.id) && player.GetWeaponBulletCount(row.id) >= EnoughBullets)
            .MaxBy(static row => row.orderNum);
        if (best is not null)
            player.SetWeaponInUse(best.id);
    }

    /// <summary>What the player takes along goes with the level.</summary>
    protected virtual void TakeItems(StageWrapperData entry) { }

    public void CloseSelf()
    {
        ClipPlayer clips = Require<ClipPlayer>();
        if (clips.IsPlaying(Leaves))
            return;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        clips.Play(Leaves);
        Global.currLevel = 0;
        Object.Destroy(clips.Length(Leaves));
    }
}
