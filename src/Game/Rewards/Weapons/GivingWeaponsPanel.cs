/*
 * Shows a gift card and, once it is taken, hands over to the panel that grants the gift. After
 * Open the caller sets the content with OnGiveCurrency or OnGiveWeapon; weaponID keeps the choice,
 * with 0 for gold. The button and Escape both end in Take, which opens the weapon panel or pays
 * the welcome gold and destroys this one. What follows runs as a callback: Evaluate asks for a
 * rating and then calls DoJob, while a purely free weapon goes to DoJob directly.
 */
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Menus.Popups;

namespace Windage.Rewards.Weapons;

/// <summary>A present before a level: gold to welcome the player, or a weapon. What was not quite free asks for a rating afterwards.</summary>
public sealed class GivingWeaponsPanel : Component, IAnswersEscape
{
    private const string Path = "UnPack/GiveGiftsPanel", AlreadyReceived = nameof(AlreadyReceived);
    private const int Welcome = 1000;

    private int weaponID;
    private bool isPureFree, isTaken;

    [Child("Card/mText")] public Label mText { get; set; } = null!;
    [Child("Card/rewardName")] public Label rewardName { get; set; } = null!;
    [Child("Card/btn")] public Button btn { get; set; } = null!;
    [Child("Card/img_box")] public Image img_box { get; set; } = null!;
    [Child("Card/gun")] public Image gun { get; set; } = null!;

    /// <summary>The level to go on to; 0 for none.</summary>
    [Hidden] public int level { get; set; }

    /// <summary>The welcome is there once for each player.</summary>
    public static bool IsWelcomeDue => !Preferences.Has(AlreadyReceived);

    public static GivingWeaponsPanel? Open(int level)
    {
        GivingWeaponsPanel? panel = Resources.Load<Template>(Path)?.Instantiate().Get<GivingWeaponsPanel>();
        if (panel is not null)
            panel.level = level;
        return panel;
    }

    protected override void OnCreated()
    {
        Require<ClipPlayer>().Play("GiveGiftsPanelAni");
        SoundManager.Instance.Play(GlobalConstans.UI_TURN_OUT);
        mText.Text = MultipleLanguagesInfo.languageDicNewVersion.Spoken().giveHints;
        btn.Clicked += Take;
    }

    public void OnGiveCurrency() => (weaponID, rewardName.Text, gun.Object.Active, img_box.Object.Active) = (0, Texts.Say("GIFT"), false, true);

    public void OnGiveWeapon(int weapon, bool isFree)
    {
        (weaponID, isPureFree, rewardName.Text) = (weapon, isFree, DataManager.Instance.csvData.GetWeaponByid(weapon)?.name ?? "");
        (gun.Sprite, gun.Object.Active, img_box.Object.Active) = (GlobalDataSource.GetUnlockWeaponImg(weapon), true, false);
    }

    public void Escape() => Take();

    private void Take()
    {
        if (isTaken)
            return;
        // Set before anything is granted, so that a click and an Escape together bring one gift.
        isTaken = true;
        btn.Interactable = false;
        // The callback runs when the weapon panel is left, after this one is destroyed; it needs
        // nothing from here but level.
        if (weaponID > 0)
            RewardWeaponPanel.Open(isPureFree ? DoJob : Evaluate)?.OnInitDirect(weaponID);
        else if (IsWelcomeDue)
            OnClickGift();
        Object.Destroy();
    }

    private void OnClickGift()
    {
        // Noted before the gold is added; from here on IsWelcomeDue is false.
        Preferences.SetInt(AlreadyReceived, 1);
        WonPrizes won = new("uisettle gold");
        won.Add(new RewardItemData(RewardItemType.Dollars, Welcome));
        World.Current.Scenes.FindComponent<GameBGView>()?.Refresh();
        if (Resources.Load<Template>("UnPack/GiftCards")?.Instantiate().GetInChildren<GiftCards>() is { } cards)
            cards.OnShow(won, Evaluate);
    }

    private void DoJob()
    {
        // Level 0 means that there is none to go on to, so the chain ends here.
        if (level > 0)
            ToEvaluate.OnChoise(level);
    }

    private void Evaluate() => ToEvaluate.Open(DoJob);
}
