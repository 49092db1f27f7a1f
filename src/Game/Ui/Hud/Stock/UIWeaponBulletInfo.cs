namespace Windage.Ui.Hud.Stock;

/// <summary>A weapon's stock as a gauge, with the time to its next bullet and a button that fills it.</summary>
public sealed class UIWeaponBulletInfo : Component
{
    private WeaponDefine? mWeapon;
    private bool isCountDown;

    [Child] public Button btnAdd { get; set; } = null!;
    [Child("Stock/Value")] public Label curBullets { get; set; } = null!;
    [Child] public Label countDownText { get; set; } = null!;

    /// <summary>Its children are the gauge.</summary>
    [Child] public SceneObject mTransPoint { get; set; } = null!;

    /// <summary>Gold was spent.</summary>
    public event Action? Bought;

    protected override void OnCreated() => btnAdd.Clicked += OnClickBtnAdd;

    public void OnWeaponChange(WeaponDefine? weapon)
    {
        if (weapon is null)
            return;
        mWeapon = weapon;
        BulletStock.CatchUp(weapon);
        HandleProgress(weapon);
    }

    protected override void Tick()
    {
        if (!isCountDown || mWeapon is null)
            return;
        int before = Player.instance.GetWeaponBulletCount(mWeapon.id), left = BulletStock.Wait(mWeapon);
        countDownText.Text = BulletStock.Clock(left);
        if (Player.instance.GetWeaponBulletCount(mWeapon.id) != before)
            HandleProgress(mWeapon);
    }

    private void HandleProgress(WeaponDefine weapon)
    {
        int stock = Player.instance.GetWeaponBulletCount(weapon.id), limit = weapon.bulletLimit;
        isCountDown = stock < limit;
        curBullets.Text = $"{stock}/{limit}";
        for (int i = 0; i < mTransPoint.ChildCount; i++)
            mTransPoint.Child(i).Active = i < stock * mTransPoint.ChildCount / limit;
        SetBgRect(!isCountDown);
    }

    private void SetBgRect(bool isFull)
    {
        btnAdd.Object.Active = !isFull;
        if (isFull)
            countDownText.Text = Texts.Say("Full");
    }

    private void OnClickBtnAdd()
    {
        if (mWeapon is null)
            return;
        BuyBulletsPanel.Open(mWeapon, mTransPoint.Position, () =>
        {
            HandleProgress(mWeapon);
            Bought?.Invoke();
        });
    }
}
