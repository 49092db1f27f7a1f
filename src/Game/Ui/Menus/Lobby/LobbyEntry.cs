using Windage.Engine.Assets;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Stands in the lobby's scene and opens what the player comes for: the map, unless another screen was asked for.</summary>
public sealed class LobbyEntry : Component
{
    protected override void OnCreated()
    {
        Time.Scale = 1;
        if (Resources.Load<Template>("Prefabs/UI/UIBookMarkPanel")?.Instantiate().Get<UIBookMarkPanel>() is not { } screens)
            return;
        UIBtnType asked = UIManager.preBtnType;
        UIManager.preBtnType.Value = UIBtnType.Max;
        screens.OnInitByType(asked);
    }
}
