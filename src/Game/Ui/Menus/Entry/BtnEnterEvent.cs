using Windage.Ui.Menus.Lobby;

namespace Windage.Ui.Menus.Entry;

/// <summary>Lets its button, or a clip of a lesson, press the lobby's way into the next level.</summary>
public sealed class BtnEnterEvent : Component
{
    /// <summary>None takes the one around it.</summary>
    public GameEnterCtrl? gameEnterCtrl { get; set; }

    protected override void OnCreated()
    {
        gameEnterCtrl ??= Object.GetInParents<GameEnterCtrl>();
        if (Get<Button>() is { } button)
            button.Clicked += OnBtnEnter;
    }

    public void OnBtnEnter()
    {
        if (gameEnterCtrl)
            gameEnterCtrl.OnEnter();
    }
}
