using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Map;
using Windage.Ui.Results;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The lobby's bars: what the player owns, and the ways to the other screens, each from the level on at which it opens.</summary>
public sealed class GameBGView : Component
{
    private const string AdGold = "Prefabs/UI/AdGetGoldPanel";
    private const int ADGold_OPEN_LEVEL = 14;

    [Child("Top/Gold/Value")] public Label dollarTxt { get; set; } = null!;
    [Child("Top/Gems/Value")] public Label diamondTxt { get; set; } = null!;
    [Child] public CurrencyAniCtrl Currency { get; set; } = null!;
    [Child("Top/Title")] public Label Title { get; set; } = null!;
    [Child("Bottom/Stars/Value")] public Label Stars { get; set; } = null!;
    [Child("Bottom/Hunt")] public Button Hunt { get; set; } = null!;
    [Child("Bottom/Weapon")] public Button m_btnWeapon { get; set; } = null!;
    [Child] public SideButtons Side { get; set; } = null!;
    [Child] public Button btnAdGold { get; set; } = null!;

    /// <summary>Lies behind a result that is shown in the lobby.</summary>
    [Child] public Image bgImg { get; set; } = null!;
    public Sprite? winBg { get; set; }
    public Sprite? loseBg { get; set; }

    internal static int NextLevel => PlayerProxy.Instance.maxlevel + 1;

    /// <summary>There is another level, in a chapter that is open.</summary>
    internal static bool IsNextOpen =>
        DataManager.Instance.csvData.ChallengeData.Has(NextLevel) && NextLevel <= GlobalConstans.OneChapterLevelCount * GlobalDataSource.Instance.chapter;

    protected override void OnStart()
    {
        m_btnWeapon.Clicked += OnClickWeapon;
        m_btnWeapon.Object.Active = StateLinks.Instance.Switches.IsNoStab;
        btnAdGold.Clicked += OnClickBtnADGold;
        Hunt.Clicked += EnterNextLevel;
        if (Global.preScene.Value == SceneName.SplashScene)
            PlayAni();
    }

    /// <summary>To the arsenal; where nothing leads there, to the weapons that the player carries.</summary>
    private void OnClickWeapon()
    {
        if (StabClose.single is { } way)
            way.OnClickWeapon();
        else
            Object.GetInParents<GameView>()?.EnterShop();
    }

    /// <summary>The next level; while its chapter is closed, the one that brings what it asks for. 0 when everything is won.</summary>
    private static int LevelAhead => IsNextOpen ? NextLevel : new ChapterTally().Way;

    internal static void EnterNextLevel()
    {
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        EnterViewPanel.Enter(new StageWrapperData { challengeData = DataManager.Instance.csvData.GetChallengeDataByID(LevelAhead) });
    }

    /// <summary>The clip calls it.</summary>
    public void AnimationEnd() => Side.AnimationEnd();

    public void showWinOrLoseBg(WinOrLose result)
    {
        bgImg.Sprite = result == WinOrLose.Win ? winBg : loseBg;
        bgImg.Object.Active = true;
    }

    public void PlayAni() => Object.Get<ClipPlayer>()?.Play("EnterMapViewAni");

    /// <summary>Only writes what the player owns: for panels that pay him while the lobby is open.</summary>
    public void Refresh() => (dollarTxt.Text, diamondTxt.Text) = (Global.CurrencyScaleConversion(Player.instance.dollars), $"{Player.instance.diamonds}");

    /// <summary>Shows what there is now. What was won and not yet paid is paid here, before his eyes.</summary>
    /// <param name="won">Where it was won; on the screen, in pixels.</param>
    public void Refresh(Vector2 won)
    {
        GlobalDataSource data = GlobalDataSource.Instance;
        (Currency.coinsTxt, Currency.diamondsTxt, Currency.aniRoot) = (dollarTxt, diamondTxt, Get<ClipPlayer>());
        Currency.PlayCurrencyAni(won);

        // Where he goes on, not the farthest that is open.
        int level = IsNextOpen ? NextLevel : PlayerProxy.Instance.maxlevel;
        Title.Text = MapView1.NameOf((Math.Max(level, 1) - 1) / GlobalConstans.OneChapterLevelCount + 1);
        Stars.SetNumber(data.starNumber);
        LevelDefine? ahead = DataManager.Instance.csvData.Level.Get(LevelAhead);
        Hunt.Object.Active = ahead is not null;
        Hunt.Object.FindDeep("Text")!.Require<Label>().Text = ahead is null ? "" : BattleMode.NameOnMap(ahead);
        btnAdGold.Object.Active = StateLinks.Instance.Switches.IsWeaponLevelUp && PlayerProxy.Instance.maxlevel >= ADGold_OPEN_LEVEL && OptionalScreens.Has(AdGold);
    }

    /// <summary>Gold for watching an ad: as much as the farthest level brings.</summary>
    private void OnClickBtnADGold()
    {
        if (!SideButtons.TryOpen(AdGold, out SceneObject? panel))
            return;
        if (panel.Get<IAdGold>() is { } gold && DataManager.Instance.csvData.GetLevelByID(PlayerProxy.Instance.maxlevel) is { } level)
            gold.goldBaseNumber = level.CoinsFor(3);
        Object.GetInParents<GameView>()!.Leave();
    }
}
