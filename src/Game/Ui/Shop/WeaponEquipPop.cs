namespace Windage.Ui.Shop;

/// <summary>A weapon has been bought: take it at once, or leave it on the shelf.</summary>
[Panel(UITag.WeaponEquipPop)]
public sealed class WeaponEquipPop : UISubController
{
    private Label s_WeaponNameText = null!;

    private static WeaponShopData weaponShopData => ArsenalPanel.weaponShopData;

    public override UILayer layer => UILayer.Noraml;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_WeaponNameText = root["WeaponName"].Require<Label>();
        root.Bind("EquipBtn", OnClickEquip);
        root.Bind("CloseBtn", () => GoBack());
    }

    protected override void OnEnter() => s_WeaponNameText.Text = weaponShopData.GetCurrentWeaponData().name;

    private static void OnClickEquip()
    {
        weaponShopData.EquipWeapon();
        // It still stands in the window when the player comes back there; the next time another does.
        weaponShopData.BackPanel();
        BattleDataSource.Instance.ClearWeaponShopShowWeaponDefine();
    }

    public override bool GoBack()
    {
        UIBaseController.Instance?.SendControllerMessage(UIMessageContent.WeaponRefresh);
        BattleDataSource.Instance.ClearWeaponShopShowWeaponDefine();
        weaponShopData.BackPanel();
        return true;
    }
}
