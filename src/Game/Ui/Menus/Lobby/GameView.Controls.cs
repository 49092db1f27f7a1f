namespace Windage.Ui.Menus.Lobby;

// What buttons and clips of other lobbies may call by name.
public sealed partial class GameView
{
    /// <summary>Into a battle of the practice range.</summary>
    public void DoJobPractice(int stageId) => GameMediator.DoJobPractice(stageId);

    /// <summary>To the weapons that the player carries. That screen brings up the map again when it closes.</summary>
    public void EnterShop()
    {
        UIManager.CancelCurrRoutine();
        if (OptionalScreens.Make("UnPack/BackpackPanelNew") is null)
            return;
        Global.currLevel = 0;
        Object.Destroy();
        UIManager.HandleTempCurrency();
    }

    public void OnEnterActualCombat() => GameMediator.DoJobPractice(PracticeBattle.NextLevel);

    /// <summary>The settings fold by themselves; what a result still meant to do is called off.</summary>
    public void showOrHideFullSettins() => UIManager.CancelCurrRoutine();

    /// <summary>Every common weapon that the player knows of becomes his own.</summary>
    public void GetAllWeapon()
    {
        foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
            if (weapon.isCommon > 0 && Player.instance.weapons.ContainsKey(weapon.id))
                Player.instance.SetWeaponOwn(weapon.id);
    }
}
