using Windage.Engine.Ui;

namespace Windage.Tests.Play;

/// <summary>The panels before a level, each with a button that leads on.</summary>
internal static class EntryPanels
{
    private static readonly (string Panel, string Button)[] Known =
    [
        ("WeaponShowPanel(Clone)", "WeaponShow/BottomBG/btn_EnterGuanKa"),
        ("WeaponPropertyPanel(Clone)", "WeaponShow/BottomBG/btn_Enter"),
        ("HuntBattleTaskPanel(Clone)", "Btn_Enter"),
    ];

    /// <summary>Taps the one that is open, as a player does. False when there is none.</summary>
    public static bool Pass()
    {
        if (!UIBaseController.Instance)
            return false;
        SceneObject layer = UIBaseController.Instance.GetLayerTransform(UILayer.Noraml);
        foreach (SceneObject panel in layer.Children)
            foreach (var (name, button) in Known)
                if (panel.Name == name && panel.Active && panel.Find(button) is { } found)
                    return UiTouch.Tap(found);
        return false;
    }
}
