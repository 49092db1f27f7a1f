namespace Windage.Ui.Hud.Entry;

/// <summary>The panel before a hunt: the weapon against what the hunt wishes of it. One that falls short is not let in.</summary>
[Panel(UITag.WeaponWarn)]
public sealed class HuntWeaponUI : WeaponPanel
{
    private const float NotReady = 0.85f;

    private UiGroup enter = null!;

    protected override string WishesPath => "WeaponShow/BottomBG/Article";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        enter = root.Bind("WeaponShow/BottomBG/btn_Enter", OnClosePanel).Object.Require<UiGroup>();
        root["WeaponShow/TopBG/parent/Text"].Require<Label>().Text = BattleMode.NameOnMap(Level);
        AddMessage(UIMessageContent.GotoWeaponShopUp, GotoWeaponShop);
    }

    /// <summary>The way in looks shut to a weapon that falls short. It can be pressed all the same, and tells why.</summary>
    public override void Tick()
    {
        base.Tick();
        enter.Grey = Wishes.IsShort ? NotReady : 0;
    }

    private void OnClosePanel()
    {
        if (Wishes.IsShort)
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
