/*
 * Presents newly unlocked weapons and leads the player on from there. OnShow chooses by the number
 * of ids between the single view, filled by ShowSingle, and a list with one UnlockItem for each
 * id; PopupAni then lets the chosen part grow. Three ways lead out: GoPurchaseAndEquip, GoShop,
 * and OnClick, which Escape shares. OnClick invokes Closed, a purchase hands it to
 * WeaponPurchase.Buy, and GoShop leaves it alone.
 */
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Pause;

namespace Windage.Rewards.Results;

/// <summary>The weapons that a level has unlocked, on one card: a single one can be bought at once, several are listed. The shop has them all.</summary>
public sealed class UnlockPanel : Component, IAnswersEscape
{
    private const string Shop = "UnPack/ShopPanel", Row = "UnPack/UnLockItem";
    private const float RiseTime = 0.3f, TurnTime = 5;

    /// <summary>
    /// Belongs to the first id; null before OnShow or without a table row, and then nothing can be
    /// bought.
    /// </summary>
    private WeaponDefine? curWeapon;

    [Child("Dialog/Card/go_Single")] public SceneObject go_Single { get; set; } = null!;
    [Child("Dialog/Card/go_Single/lightBG")] public SceneObject lightBG { get; set; } = null!;
    [Child("Dialog/Card/go_Single/gun")] public Image gun { get; set; } = null!;
    [Child("Dialog/Card/go_Single/gunName")] public Label gunName { get; set; } = null!;
    [Child("Dialog/Card/go_Single/weaponLv")] public Image weaponLv { get; set; } = null!;
    [Child("Dialog/Card/go_Batch")] public SceneObject go_Batch { get; set; } = null!;
    [Child("Dialog/Card/go_Batch/Content")] public SceneObject content { get; set; } = null!;
    [Child("Dialog/Card/Buttons/btnPurchase")] public Button btnPurchase { get; set; } = null!;
    [Child("Dialog/Card/Buttons/btnShop")] public Button btnShop { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;

    [Hidden] public int currUnlockWeaponID { get; private set; }

    /// <summary>Called once, when the player has closed it.</summary>
    [Hidden] public Action? Closed { get; set; }

    protected override void OnCreated()
    {
        btnPurchase.Clicked += GoPurchaseAndEquip;
        btnShop.Clicked += GoShop;
        btnClose.Clicked += OnClick;
    }

    /// <summary>
    /// Needs at least one id, since the first is read unchecked. Rows are added without removing
    /// earlier ones, so a second call would list both sets.
    /// </summary>
    public void OnShow(IReadOnlyList<int> weapons)
    {
        WeaponPurchase.SetWeaponState(weapons);
        currUnlockWeaponID = weapons[0];
        curWeapon = DataManager.Instance.csvData.GetWeaponByid(currUnlockWeaponID);
        // One id, [12], shows the single view; [12, 16] shows the list without the purchase
        // button, and the shop would open at 12.
        bool isBatch = weapons.Count > 1;
        (go_Single.Active, go_Batch.Active, btnPurchase.Object.Active) = (!isBatch, isBatch, !isBatch && curWeapon is not null && WeaponPurchase.CanPurChase(curWeapon));
        if (isBatch)
            foreach (int id in weapons)
                Resources.Load<Template>(Row)!.Instantiate(content).Require<UnlockItem>().SetWeaponInfo(id);
        else if (curWeapon is not null)
            ShowSingle(curWeapon);
        PopupAni(isBatch ? go_Batch : go_Single);
    }

    private void ShowSingle(WeaponDefine weapon)
    {
        (gun.Sprite, gunName.Text, weaponLv.Sprite) = (GlobalDataSource.GetUnlockWeaponImg(weapon.id), weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
        WeaponPurchase.ShowPrice(btnPurchase, weapon);
        // A whole turn ends where it began, so the loop repeats without a jump.
        Tween.Turn(lightBG, new Vector3(0, 0, 360), TurnTime).Repeating(Repeat.Loop);
    }

    private static void PopupAni(SceneObject part)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_TURN_OUT);
        // The tween is given only its end, so the start size has to be set first.
        part.LocalScale = Vector3.Zero;
        Tween.Scale(part, Vector3.One, RiseTime);
    }

    public void Escape() => OnClick();

    private void GoPurchaseAndEquip()
    {
        // The card stays open when Buy returns false.
        if (curWeapon is not null && WeaponPurchase.Buy(curWeapon, "purchase equip", closed: Closed))
            Object.Destroy();
    }

    private void OnClick()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
        Closed?.Invoke();
    }

    /// <summary>The shop opens at the weapon, in place of the lobby; the way back brings a new one.</summary>
    private void GoShop()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // The shop is made first: if that fails, the card and the lobby stay as they are.
        if (Resources.Load<Template>(Shop)?.Instantiate().Get<WeaponShopPanel>() is not { } shop)
            return;
        shop.unlockWeaponID = currUnlockWeaponID;
        Object.World.Scenes.FindComponent<Ui.Menus.Lobby.GameView>()?.Leave();
        Object.Destroy();
    }
}
