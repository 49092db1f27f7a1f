namespace Windage.Ui.Hud.Stock;

/// <summary>Fills a weapon's stock for gold.</summary>
public sealed class BuyBulletsPanel : BulletsPanel
{
    /// <summary>What a whole stock costs.</summary>
    private const float defaultValue = 1000;

    private WeaponDefine curWeapon = null!;
    private int price;

    [Child("Dialog/Card/btnBuy")] public Button btnBuy { get; set; } = null!;
    [Child("Dialog/Card/btnBuy/Text")] public Label priceText { get; set; } = null!;
    [Child("Dialog/Card/bulletCountText")] public Label bulletCountText { get; set; } = null!;
    [Child("Dialog/Card/ammoCapacity/Value")] public Label ammoCapacity { get; set; } = null!;
    [Child("Dialog/Card/tipOfRestoreSpeed")] public Label tipOfRestoreSpeed { get; set; } = null!;

    /// <summary>None for a weapon that keeps no bullets.</summary>
    public static BuyBulletsPanel? Open(WeaponDefine weapon, Vector3 endPos, Action bought)
    {
        if (weapon is not { bulletLimit: > 0, restoreSpeed: > 0 } || Resources.Load<Template>("UnPack/BuyBulletsPanel")?.Instantiate().Get<BuyBulletsPanel>() is not { } panel)
            return null;
        panel.OnInit(weapon);
        (panel.endPos, panel.OnComplete) = (endPos, bought);
        return panel;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnBuy.Clicked += OnClickBuy;
    }

    protected override void OnStart() => SoundManager.Instance.Play(GlobalConstans.UI_TURN_OUT);

    public void OnInit(WeaponDefine weapon)
    {
        curWeapon = weapon;
        int limit = weapon.bulletLimit, have = Player.instance.GetWeaponBulletCount(weapon.id), addCount = limit - have;
        price = Math.Max((int)(defaultValue / limit), 1) * addCount;
        ammoCapacity.Text = $"{have}/{limit}";
        bulletCountText.Text = Bought["Text"].Require<Label>().Text = $"+{addCount}";
        priceText.SetNumber(price);
        tipOfRestoreSpeed.Text = Texts.Say("Get 1 free bullet every {0} seconds", (int)MathF.Ceiling(60 / weapon.restoreSpeed));
    }

    private void OnClickBuy()
    {
        Player player = Player.instance;
        if (player.dollars < price)
        {
            Global.TipOfNoEnoughCoin?.OnCoinInsufficient(CurrencyType.Dollar);
            return;
        }
        SoundManager.Instance.Play(GlobalConstans.gun_break_close);
        player.SetDollars(player.dollars - price, "buy bullet");
        player.SetWeaponBulletCount(curWeapon.id, curWeapon.bulletLimit);
        player.OnBulletsRestore(curWeapon.id, Utils.timestamp);
        OnComplete?.Invoke();
        Fly();
    }
}
