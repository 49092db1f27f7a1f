/*
 * Finds the button that an automatic player should press next to get on from an open panel. Next
 * asks for three particular components first, then walks the children of the popup layer and after
 * it those of the normal one, handing each to ButtonOf, which compares it with the table. The
 * first match wins, and pressing it is left to the caller.
 */
using Windage.Rewards.Weapons;
using Windage.Ui.Hud.Pieces;
using Windage.Ui.Results;

namespace Windage.DevTools;

/// <summary>The panels before and after a level and the offer at its end, each with a button that leads on.</summary>
internal static class EntryPanels
{
    /// <summary>
    /// Names are compared whole, so "(Clone)" belongs to them. Where a panel is listed twice, the
    /// earlier button is preferred.
    /// </summary>
    private static readonly (string Panel, string Button)[] Known =
    [
        ("WeaponShowPanel(Clone)", "WeaponShow/BottomBG/btn_EnterGuanKa"),
        ("WeaponPropertyPanel(Clone)", "WeaponShow/BottomBG/btn_Enter"),
        ("HuntBattleTaskPanel(Clone)", "Btn_Enter"),
        ("BattleBalanceUIPanel(Clone)", "CLAIM"), ("BattleBalanceUIPanel(Clone)", "Green_Btn"), ("CountDownUIPanel(Clone)", "CLAIM"),
    ];

    /// <summary>The button of the one that is open and can be pressed; none when there is none.</summary>
    public static Button? Next()
    {
        if (UIBaseController.Instance is not { } panels)
            return null;
        if (World.Current.Scenes.FindComponent<ResurrectionPanel>() is { close: { CanBePressed: true } close, Object.ActiveInTree: true })
            return close;
        if (World.Current.Scenes.FindComponent<PurchaseSuccess>() is { purchase: { CanBePressed: true } take })
            return take;
        // Once this panel is found the search ends, even with none, so nothing in the layers is
        // offered meanwhile.
        if (World.Current.Scenes.FindComponent<ChapterEndPanel>() is { } chapter)
            return chapter.Map.CanBePressed ? chapter.Map : chapter.Play.CanBePressed ? chapter.Play : null;
        foreach (UILayer layer in (ReadOnlySpan<UILayer>)[UILayer.Popup, UILayer.Noraml])
        {
            SceneObject all = panels.GetLayerTransform(layer);
            for (int i = 0; i < all.ChildCount; i++)
                if (ButtonOf(all.Child(i)) is { } button)
                    return button;
        }
        return null;
    }

    private static Button? ButtonOf(SceneObject panel)
    {
        // A button counts only if a touch at its own screen point would land on it, so one that is
        // covered is passed over.
        foreach (var (name, path) in Known)
            if (panel.Active && panel.Name == name && panel.Find(path)?.Get<Button>() is { CanBePressed: true } button
                && UiTouch.At(button.Object.Rect!.ScreenPoint)?.GetInParents<Button>() == button)
                return button;
        return null;
    }
}
