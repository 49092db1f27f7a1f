using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;
using Windage.Ui.Menus.Map;
using Windage.Ui.Results;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The lobby's bars: what the player owns, and the ways to the other screens, each from the level on at which it opens.</summary>
public sealed class GameBGView : Component
{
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

    private static int NextLevel => PlayerProxy.Instance.maxlevel + 1;

    protected override void OnStart()
    {
        m_btnWeapon.Clicked += static () => StabClose.single?.OnClickWeapon();
        m_btnWeapon.Object.Active = StateLinks.Instance.Switches.IsNoStab;
        btnAdGold.Clicked += OnClickBtnADGold;
        Hunt.Clicked += static () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            GlobalDataSource.Instance.EnterLevel(NextLevel);
        };
        if (Global.preScene.Value == SceneName.SplashScene)
            PlayAni();
    }

    /// <summary>The clip calls it.</summary>
    public void AnimationEnd() => Side.AnimationEnd();

    public void PlayAni() => Object.Get<ClipPlayer>()?.Play("EnterMapViewAni");

    /// <summary>Shows what there is now. What was won and not yet paid is paid here, before his eyes.</summary>
    public void Refresh()
    {
        GlobalDataSource data = GlobalDataSource.Instance;
        (Currency.coinsTxt, Currency.diamondsTxt) = (dollarTxt, diamondTxt);
        Currency.PlayCurrencyAni(new Vector2(Screen.Width, Screen.Height) / 2);

        Title.Text = MapView1.NameOf(Math.Max(data.chapter, 1));
        Stars.SetNumber(data.starNumber);
        bool isOpen = DataManager.Instance.csvData.ChallengeData.Has(NextLevel) && NextLevel <= GlobalConstans.OneChapterLevelCount * data.chapter;
        Hunt.Object.Active = isOpen;
        Hunt.Object.FindDeep("Text")!.Require<Label>().Text = $"LEVEL {NextLevel}";
        btnAdGold.Object.Active = PlayerProxy.Instance.maxlevel >= ADGold_OPEN_LEVEL;
    }

    /// <summary>Gold for watching an ad.</summary>
    private static void OnClickBtnADGold()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        UIManager.CancelCurrRoutine();
        Resources.Load<Template>("Prefabs/UI/AdGetGoldPanel")?.Instantiate();
    }
}
