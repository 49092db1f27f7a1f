/*
 * Shows the name and model of a weapon just bought. PracticeMainPanel hides its weapon row before
 * calling OnInit; Escape, also wired to Continue, destroys this panel and shows the row again.
 */
using Windage.Ui.Menus.Pause;
using Windage.Ui.Widgets;

namespace Windage.Modes.Practice;

/// <summary>Celebrates a machine gun that has just been bought.</summary>
public sealed class OnShopBuy : Component, IAnswersEscape
{
    private PracticeMainPanel? lobby;

    [Child("Name")] public Label weaponName { get; set; } = null!;
    [Child] public ModelWindow Weapon { get; set; } = null!;
    [Child] public Button Continue { get; set; } = null!;

    public void OnInit(PracticeMainPanel lobby, WeaponDefine weapon)
    {
        this.lobby = lobby;
        SoundManager.Instance.Play("SE_CLASSIC_RESULT_WIN");
        weaponName.Text = weapon.name;
        // When no model can be made, the panel still opens with its name and button.
        if (ModelWindow.MakeWeapon(weapon.id, Weapon.Stage) is { } model)
        {
            model.LocalScale = WeaponExhibitionData.GetModelData(weapon.id, ExhibitionModelType.MainPanelBuy).scale;
            model.Add<TouchHelp>().canRotate = true;
        }
        Continue.Clicked += Escape;
    }

    public void Escape()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        // Escape is the way back to the row, so it has to end with ShowWeaponList(true).
        Object.Destroy();
        if (lobby)
            lobby.ShowWeaponList(true);
    }
}
