namespace Windage.Ui.Menus.Lobby;

/// <summary>The way to the lobby's screens for those that lie elsewhere.</summary>
public sealed class StabClose : SingleClass<StabClose>
{
    public static StabClose? single => Instance;

    public void OnClickWeapon() => Require<UIBookMarkPanel>().OnClickBtnWeapon();

    public void OnClickMain() => Require<UIBookMarkPanel>().OnClickBtnTargetPractice();
}
