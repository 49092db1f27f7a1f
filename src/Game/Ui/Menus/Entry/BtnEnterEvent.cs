using Windage.Ui.Menus.Lobby;

namespace Windage.Ui.Menus.Entry;

/// <summary>Lets a button or a clip of a lesson press the lobby's way into a level.</summary>
public sealed class BtnEnterEvent : Component
{
    public GameEnterCtrl? gameEnterCtrl { get; set; }

    public void OnBtnEnter()
    {
        if (gameEnterCtrl)
            gameEnterCtrl.OnEnter();
    }
}
