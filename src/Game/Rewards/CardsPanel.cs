/*
 * Deals prizes onto the table and keeps BtnGet hidden until the table calls OnDealt. Pressing it
 * presents the prizes and then calls Leave. Subclasses start it all with Deal, which sets Won
 * before anything reads it, and extend OnDealt and Leave.
 */
using Windage.Ui.Menus.Pause;

namespace Windage.Rewards;

/// <summary>Shows what was won on cards. A tap deals them faster; then the way on stands there.</summary>
public abstract class CardsPanel : Component, IAnswersEscape
{
    [Child] public CardDealer Table { get; set; } = null!;
    [Child] public Button BtnGet { get; set; } = null!;
    [Child] public SceneObject goFx { get; set; } = null!;

    [Hidden] public WonPrizes? Won { get; private set; }

    protected override void OnCreated()
    {
        BtnGet.Object.Active = false;
        BtnGet.Clicked += OnGet;
    }

    protected void Deal(WonPrizes won)
    {
        Won = won;
        Table.Deal(won.Cards, OnDealt);
    }

    protected virtual void OnDealt()
    {
        BtnGet.Object.Active = true;
        goFx.Active = true;
        SoundManager.Instance.Play(GlobalConstans.SE_MISSION_BRONZE);
    }

    public void Escape()
    {
        if (BtnGet.CanBePressed)
            BtnGet.Click();
        else
            Table.Hurry();
    }

    private void OnGet()
    {
        // Keeps a second press from presenting the same prizes again.
        BtnGet.Interactable = false;
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Won!.PresentWhole(() =>
        {
            // The panel may have been destroyed by the time the prizes are presented; then there
            // is nothing to leave.
            if (this)
                Leave();
        });
    }

    /// <summary>All has been seen.</summary>
    protected virtual void Leave() => Object.Destroy();
}
