namespace Windage.Ui.Menus.Pause;

/// <summary>Makes a button ask for the pause dialog.</summary>
[Requires(typeof(Button))]
public sealed class PauseManager : Component
{
    protected override void OnStart() => Require<Button>().Clicked += QuitGame;

    public static void QuitGame() => AppFacade.Instance.SendNotification(EventsEnum.QUIT);
}
