using Windage.Monetisation;

namespace Windage.DevTools.Tools;

/// <summary>Plays on with the features of another group, and gives a tester what he would have to win first.</summary>
public sealed class ABTestSelect : Component
{
    [Child] public SceneObject Item { get; set; } = null!;
    [Child] public Button Weapons { get; set; } = null!;
    [Child] public Button Mates { get; set; } = null!;

    /// <summary>What came of the last tap: a tip would lie under this page.</summary>
    [Child] public Label Said { get; set; } = null!;

    protected override void OnCreated()
    {
        Item.Active = false;
        Said.Text = "";
        Weapons.Clicked += () =>
        {
            GetAllWeapon();
            Said.Text = "Every weapon is yours";
        };
        Mates.Clicked += () =>
        {
            UnLockMate(-1);
            Said.Text = "You have all pieces of the companions";
        };
        foreach (ContrastTestItem group in ContrastTest.Groups.Value)
        {
            SceneObject item = Item.Instantiate(Item.Parent);
            item.Active = true;
            item.FindDeep("Text")!.Require<Label>().Text = group.name;
            item.Require<Button>().Clicked += () => Choose(group);
        }
    }

    /// <summary>The lobby asks for the switches when it is built; a battle keeps those it began with.</summary>
    private void Choose(ContrastTestItem group)
    {
        ContrastTest.Wanted.Value = group.name;
        Object.World.Scenes.FindComponent<MonetisationEntry>()?.Switch(group.id);
        bool isInLobby = GamePlayFSM.Instance.CurScene == SceneName.GameScene;
        if (CopyOnInstall.Variant != DataManager.Instance.Variant)
        {
            Said.Text = $"{group.name} has tables of its own, which need a new start: ./play --group {group.name}";
            return;
        }
        Said.Text = $"You play with {group.name}{(isInLobby ? "" : " from the lobby on")}";
        if (isInLobby)
            BattleDataSource.Instance.SwitchScene(SceneName.GameScene);
    }

    public static void GetAllWeapon()
    {
        foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
            if (weapon.isCommon > 0)
                Player.instance.SetWeaponOwn(weapon.id);
    }

    /// <summary>All pieces of a companion; of all of them for -1.</summary>
    public static void UnLockMate(int mateId)
    {
        TableData tables = DataManager.Instance.csvData;
        foreach (GameMateDefine mate in tables.GameMate)
            if (mateId == -1 || mate.ID == mateId)
                foreach (int piece in mate.equipments)
                    UnLockEquip(piece, tables.GetMateEquipmentByID(piece)?.maxFragmentCount ?? 0);
    }

    public static void UnLockEquip(int equipId, int count)
    {
        if (DataManager.Instance.csvData.GetMateEquipmentByID(equipId) is not null)
            Player.instance.AddEquipmentFragments(equipId, count);
    }
}
