namespace Windage.Ui.Menus.Lobby;

/// <summary>The way to the lobby's screens for those that lie elsewhere. Where the tabs are shown, they are the way.</summary>
public sealed class StabClose : SingleClass<StabClose>
{
    public static StabClose? single => Instance;

    protected override void OnCreated()
    {
        if (StateLinks.Instance.Switches.IsNoStab)
            base.OnCreated();
        else
            Object.Remove(this);
    }

    public void OnClickWeapon() => Require<UIBookMarkPanel>().OnClickBtnWeapon();

    public void OnClickMain() => Require<UIBookMarkPanel>().OnClickBtnTargetPractice();
}
