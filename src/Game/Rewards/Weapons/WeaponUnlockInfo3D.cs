using Windage.Ui.Menus.Pause;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Weapons;

/// <summary>The weapons that a level has unlocked, a page for each, with what they cost. What can be paid can be bought at once.</summary>
public sealed class WeaponUnlockInfo3D : Component, IAnswersEscape
{
    private const string Enters = "UnlockWeaponBgEnter";

    private IReadOnlyList<int> weaponID = [];
    private WeaponDefine? currWeapon;
    private Action? changed;

    [Child("Main/weaponName")] public Label weaponName { get; set; } = null!;
    [Child("Main/levelImg")] public Image levelImg { get; set; } = null!;
    [Child("Main/Carousel")] public WeaponCarousel Carousel { get; set; } = null!;

    /// <summary>One of the two is shown: its price where the player can pay it, else the way on.</summary>
    [Child("Main/go_Price")] public Button go_Price { get; set; } = null!;
    [Child("Main/go_Arrow")] public Button go_Arrow { get; set; } = null!;
    [Child("Main/Close")] public Button Close { get; set; } = null!;

    /// <summary>How many adverts it takes, and how many were watched.</summary>
    [Child("Main/go_Ad")] public SceneObject go_Ad { get; set; } = null!;

    /// <summary>Called when the player has left.</summary>
    [Hidden] public Action? Closed { get; set; }

    protected override void OnCreated()
    {
        Carousel.Changed += SetWeaponInfo;
        go_Price.Clicked += OnclickPurchase;
        go_Arrow.Clicked += Leave;
        Close.Clicked += Leave;
    }

    /// <param name="weapons">By their numbers.</param>
    /// <param name="bought">Called after each purchase.</param>
    public void Init(IReadOnlyList<int> weapons, Action bought)
    {
        (weaponID, changed) = (weapons, bought);
        if (weapons.Count == 0)
            Log.Error("Unlock information error");
        Carousel.Show(weapons);
        PlayEnterAni();
    }

    public void PlayEnterAni() => Require<ClipPlayer>().Play(Enters);

    public void Escape() => Leave();

    private void Leave()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
        Closed?.Invoke();
    }

    private void SetWeaponInfo(int index)
    {
        currWeapon = index < weaponID.Count ? DataManager.Instance.csvData.GetWeaponByid(weaponID[index]) : null;
        if (currWeapon is null)
            return;
        (weaponName.Text, levelImg.Sprite) = (currWeapon.name, GlobalDataSource.GetWeaponGrade(currWeapon.grade));
        // Nobody is asked for his last coin here; in the arsenal he may give it.
        bool canBuy = WeaponPurchase.CanPurChase(currWeapon) && WeaponPurchase.Balance(currWeapon) > currWeapon.price;
        go_Ad.Active = WeaponPurchase.IsForAdverts(currWeapon);
        go_Ad["Value"].Require<Label>().Text = WeaponPurchase.Price(currWeapon);
        (go_Price.Object.Active, Close.Object.Active, go_Arrow.Object.Active) = (canBuy, canBuy, !canBuy);
        WeaponPurchase.ShowPrice(go_Price, currWeapon);
    }

    private void OnclickPurchase()
    {
        if (currWeapon is null || !WeaponPurchase.Buy(currWeapon, "weapon unlock"))
            return;
        changed?.Invoke();
        SetWeaponInfo(Carousel.Row.CurIndex);
    }
}
