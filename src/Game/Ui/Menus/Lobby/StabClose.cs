namespace Windage.Ui.Menus.Lobby;

/// <summary>The way to the lobby's screens for those that lie elsewhere. Where the tabs are shown, they are the way.</summary>
public sealed class StabClose : Component
{
    private static readonly PerGame<StabClose?> Live = new(static () => null);

    public static StabClose? single => Live.Value ? Live.Value : null;

    protected override void OnCreated()
    {
        if (!StateLinks.Instance.Switches.IsNoStab)
        {
            Object.Remove(this);
            return;
        }
        if (single is { } older)
            older.Object.Destroy();
        Live.Value = this;
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Live.Value, this))
            Live.Value = null;
    }

    public void OnClickWeapon() => Require<UIBookMarkPanel>().OpenArsenal();

    public void OnClickMain() => Require<UIBookMarkPanel>().OnClickBtnTargetPractice();
}
