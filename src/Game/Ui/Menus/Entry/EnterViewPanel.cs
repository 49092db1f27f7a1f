using Windage.Ui.Hud;
using Windage.Ui.Hud.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;

namespace Windage.Ui.Menus.Entry;

/// <summary>The card before a level: which one it is, what it wishes of the weapon, and the way in or back.</summary>
public class EnterViewPanel : Component
{
    private const string Comes = "EnterLevelAni_1", Leaves = "EnterLeveLdisappearAni", Refill = "UnPack/PhysicalVauleCountDownNew";

    protected StageWrapperData? mWrapperData { get; private set; }
    private Action<StageWrapperData>? mLoadWoker;

    /// <summary>The weapon falls short of the level's wish.</summary>
    private bool mDisplayEnterPop;

    [Child("Dialog/Card/Title/Text")] public Label StageNum { get; set; } = null!;
    [Child("Dialog/Card/weaponType")] public Image weaponType { get; set; } = null!;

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
        m_stateNoImage.Clicked += static () => Global.TipOfNoEnoughCoin?.TipsOfDIY(Texts.GetLanguage(60011));
        EventBus.AddListener(RandomDrawManager.CloseRoll, ShowDrawn, permanent: true);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(RandomDrawManager.CloseRoll, ShowDrawn);

    public virtual void showEnterView(StageWrapperData wrapperData, Action<StageWrapperData> worker)
    {
        (mWrapperData, mLoadWoker) = (wrapperData, worker);
        horizontalStripe.Active = wrapperData.challengeData?.ConstraintType == (int)Enum_ConstraintType.Time;
        recommandPanel.Active = mDisplayEnterPop = false;
        if (wrapperData.level is { } level)
        {
            StageNum.Text = $"{Texts.GetLanguage(wrapperData.IsAnimal ? 40007 : 60013)} {level.realID}";
            weaponType.Sprite = ((WeaponType)level.fittedWeapon).IsShotgun() ? sprayer : commonWeapon;
            Player.instance.SetShotgunRangeRatio(1);
            ShowRecommandInfo(level);
            ShowDraw(level);
        }
        else
        {
            StageNum.Text = "";
            weaponType.Sprite = gatlin;
        }
        Require<ClipPlayer>().Play(Comes);
    }

    /// <summary>Where the reel is new it turns for nothing, and first of all.</summary>
    private void ShowDraw(LevelDefine level)
    {
        if (randomManager is not { } draw)
            return;
        draw.SetExhibitionInfo(level);
        btnPlay.Object.Active = !draw.IsFree;
        draw.Turns += () => btnPlay.Interactable = false;
    }

    /// <summary>It is celebrated, but for players with items: they still have some to choose.</summary>
    private void ShowDrawn()
    {
        btnPlay.Interactable = btnPlay.Object.Active = true;
        if (mWrapperData?.level is not { } level)
            return;
        ShowRecommandInfo(level);
        if (IsUseLevelItem || Resources.Load<Template>("UnPack/RandomRewardExhibition")?.Instantiate(Object).Get<RandomRewardExhibition>() is not { } won)
            return;
        won.btn_enter.Clicked += NoPopEnterLevel;
        won.btn_close.Clicked += Object.Destroy;
        won.OnExhibitionReward(level.ID);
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
        row.InitData(Items.Icon(LevelItemManager.GetChallengeItemsByID((int)wish.type).itemIcon), AttributeInfo.GetTypeName(wish.type));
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
        BattleDataSource.Instance.decidedLevel = level.ID;
        mLoadWoker?.Invoke(level);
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
