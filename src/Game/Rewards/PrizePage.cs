using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Results;

namespace Windage.Rewards;

/// <summary>A page in place of the lobby on which something can be won: the purse stands above it, coins fly there, and a button leads back.</summary>
public abstract class PrizePage : Component, IAnswersEscape
{
    [Child("Page/Top/Back")] public Button Back { get; set; } = null!;
    [Child("Page/Top/Gold/Value")] public Label Gold { get; set; } = null!;
    [Child("Page/Top/Gems/Value")] public Label Gems { get; set; } = null!;
    [Child("Page/Currency")] public CurrencyAniCtrl Currency { get; set; } = null!;

    protected override void OnCreated()
    {
        (Currency.coinsTxt, Currency.diamondsTxt) = (Gold, Gems);
        Back.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            Leave();
        };
    }

    protected override void OnStart() => RefreshPurse();

    public virtual void Escape() => Back.Click();

    protected virtual void RefreshPurse() => (Gold.Text, Gems.Text) = (Currency.Write(Player.instance.dollars), Global.CurrencyScaleConversion(Player.instance.diamonds));

    /// <summary>Where there are talents, their points stand beside the gold in place of the diamonds.</summary>
    protected void ShowTalentPoints()
    {
        if (!StateLinks.Instance.Switches.AddDungeonExpedition)
            return;
        Gems.Text = Global.CurrencyScaleConversion(Player.instance.GetTalentPoint());
        Gems.Object.Parent!["Icon"].Require<Image>().Sprite = Resources.Load<Sprite>("book");
    }

    protected virtual void Leave()
    {
        Object.Destroy();
        ReloadMap();
    }

    /// <summary>Back to the map, by the tabs below where they are there.</summary>
    public static void ReloadMap() => (World.Current.Scenes.FindComponent<UIBookMarkPanel>() ?? UIBookMarkPanel.Open())?.OnClickBtnTargetPractice();
}
