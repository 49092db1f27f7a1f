using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Entry;

/// <summary>The panel before a classic level: the player chooses a weapon, and enters.</summary>
[Panel(UITag.WeaponChoose)]
public sealed class WeaponShowUI : WeaponPanel
{
    private const int LevelText = 60013;
    private const string Cell = "NEW_Prefabs/article";

    private readonly List<WeaponShowUI_ItemUI> weaponShowUI_ItemUIArray = [];
    private SceneObject guadian = null!;
    private Label guankaIDTxt = null!;

    protected override string WishesPath => "WeaponShow/BottomBG/Wishes";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        root.Bind("WeaponShow/BottomBG/btn_EnterGuanKa", OnEnterGuanKa);
        (guadian, guankaIDTxt) = (root["WeaponShow/BottomBG/Article"], root["WeaponShow/TopBG/parent/Text"].Require<Label>());
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        UpdateItemData(Level.requireItems, $"{Level.realID}");
    }

    private void UpdateItemData(int[] ids, string level)
    {
        foreach (WeaponShowUI_ItemUI old in weaponShowUI_ItemUIArray)
            Items.GiveBack(old.root);
        weaponShowUI_ItemUIArray.Clear();
        foreach (int id in ids)
        {
            if (Items.Take("article", Cell, guadian) is not { } made)
                break;
            WeaponShowUI_ItemUI cell = new(made, OnListenItemClick);
            cell.InitData(Items.Icon(LevelItemManager.GetLevelItemsByID(id).itemIcon), Player.instance.GetLevelItemCountByID(id));
            weaponShowUI_ItemUIArray.Add(cell);
        }
        guadian.Active = weaponShowUI_ItemUIArray.Count > 0;
        guankaIDTxt.Text = $"{Texts.GetLanguage(LevelText)} {level}";
    }

    /// <summary>An item that the player lacks stays so.</summary>
    private static void OnListenItemClick(WeaponShowUI_ItemUI cell) => cell.state = cell.state switch
    {
        WeaponShowUI_ItemUI.State.NoUse => WeaponShowUI_ItemUI.State.Use,
        WeaponShowUI_ItemUI.State.Use => WeaponShowUI_ItemUI.State.NoUse,
        var none => none,
    };

    private void OnEnterGuanKa()
    {
        if (battleUI_WeaponShowControll.weaponDefine is { } weapon)
            BattleDataSource.Instance.SwitchWeapon(weapon.id);
        // A second tap would skip what follows.
        BattleDataSource.Close(UITag.WeaponChoose);
        EventBus.Broadcast(FieldManager.ShowPlay);
    }
}
