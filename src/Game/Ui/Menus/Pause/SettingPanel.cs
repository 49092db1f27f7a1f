using Windage.Engine.Input;

namespace Windage.Ui.Menus.Pause;

/// <summary>Settings that fold away as soon as the player touches anything else.</summary>
public sealed class SettingPanel : SettingFold
{
    /// <summary>On all that belongs to it.</summary>
    private const string OwnTag = "miss";

    protected override string ShowClip => "UI_Setting_Show";
    protected override string HideClip => "UI_Setting_Hide";

    protected override void Tick()
    {
        if (Touches.Count > 0 && status == SettingAnimStatus.Show && !SceneUtils.IsTouchTaggedUI(OwnTag))
            switchFullSetting();
    }
}
