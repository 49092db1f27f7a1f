namespace Windage.Ui.Hud.Entry;

/// <summary>The panel before a hunt: the weapon against what the hunt wishes of it. One that falls short is not let in.</summary>
[Panel(UITag.WeaponWarn)]
public sealed class HuntWeaponUI : WeaponPanel
{
    private const float NotReady = 0.85f;

    private UiGroup enter = null!;
    private SceneObject upgrade = null!, buy = null!;

    /// <summary>The player owns none for such hunts: one that is on sale stands there.</summary>
    private bool IsForSale => battleUI_WeaponShowControll.ListCount == 0;

    protected override string WishesPath => "WeaponShow/BottomBG/Article";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        enter = root.Bind("WeaponShow/BottomBG/btn_Enter", OnClosePanel).Object.Require<UiGroup>();
        root["WeaponShow/TopBG/parent/Text"].Require<Label>().Text = BattleMode.NameOnMap(Level);
        (upgrade, buy) = (root["WeaponShow/BottomBG/WeaponJumpBtn"], root.Bind("WeaponShow/BottomBG/BuyBtn", GotoWeaponShop).Object);
        AddMessage(UIMessageContent.GotoWeaponShopUp, GotoWeaponShop);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        bool hasShop = BattleLinks.Instance.GotoWeaponShop is not null;
        (upgrade.Active, buy.Active) = (hasShop && !IsForSale, hasShop && IsForSale);
        if (!IsForSale || battleUI_WeaponShowControll.weaponDefine is not { } sold)
            return;
        buy["Text"].Require<Label>().Text = Global.CurrencyScaleConversion(sold.price);
        Wishes.ShowFor(sold, BattleDataSource.Instance.WeaponAttributeData());
    }

    /// <summary>The way in looks shut to a weapon that falls short. It can be pressed all the same, and tells why.</summary>
    public override void Tick()
    {
        base.Tick();
        enter.Grey = IsForSale || Wishes.IsShort ? NotReady : 0;
    }

    private void OnClosePanel()
    {
        if (IsForSale || Wishes.IsShort)
        {
            BattleDataSource.Open(UITag.GragdeTip);
            return;
        }
        int weapon = battleUI_WeaponShowControll.CurrentWeaponID;
        if (!BattleDataSource.Open(UITag.HuntTaskUIPanel))
        {
            // There is nothing more to read: the hunt begins.
            BattleDataSource.Close(UITag.WeaponWarn);
            EventBus.Broadcast(FieldManager.ShowPlay);
        }
        if (weapon > 0)
            BattleDataSource.Instance.SwitchWeapon(weapon);
    }
}
