using Windage.Ui.Menus.Popups;

namespace Windage.Ui.Menus;

/// <summary>Stands on the start-up object: lends the menus' voice to all that lies below them.</summary>
public sealed class MenuEntry : Component
{
    protected override void OnCreated() => StateLinks.Instance.ShowTips = AlertTips.ShowTips;
}
