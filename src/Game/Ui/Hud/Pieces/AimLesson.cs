using Windage.Engine.Input;

namespace Windage.Ui.Hud.Pieces;

/// <summary>
/// Shows a new player that the view goes on turning, and the faster the farther his finger is from where it landed: a ring marks the
/// place, dots lead from it to the finger, and a hand slides out and back until he does the same.
/// </summary>
public sealed class AimLesson : Component
{
    private const int HowToShoot = 50031, HowToTurn = 50032, HowToHold = 50034;

    /// <summary>Between two dots, and how far the finger has to go until he has understood.</summary>
    private const float Step = 30, Understood = 24;

    private bool hasTurned;

    [Child] public Label Words { get; set; } = null!;

    /// <summary>Stands where the finger has landed; before the first shot, where it may.</summary>
    [Child] public SceneObject Stick { get; set; } = null!;
    [Child("Stick/Finger")] public SceneObject Finger { get; set; } = null!;

    private static Battle.Shooter.Shooter? Shooter => BattleDataSource.Instance.targetManager?.mediator?.view.shooter;

    protected override void Tick()
    {
        AimController? aim = Shooter?.aimCtrl;
        bool isHeld = aim?.m_state == AimController.State.BEGIN_TOUCH && Touches.Count > 0,
            isNew = BattleDataSource.Instance.curArrow == 0 && Shooter?.status == Battle.Shooter.Shooter.Shoot_Status.Idle;
        Words.Object.Active = Stick.Active = isHeld || isNew;
        if (!Stick.Active)
            return;
        Stick.Rect!.Anchored = isHeld ? Object.Rect!.FromScreen(aim!.joystickCenterPos) : new Vector2(0, -230);
        Vector2 slid = isHeld ? Stick.Rect.FromScreen(Touches.Get(0).Position) : default;
        hasTurned |= slid.Length() > Understood;
        Finger.Active = !hasTurned;
        Words.Text = Texts.GetLanguage(!isHeld ? HowToShoot : slid.Length() > Understood ? HowToHold : HowToTurn);
        ShowDots(slid);
    }

    private void ShowDots(Vector2 slid)
    {
        int i = 0;
        foreach (SceneObject dot in Stick.Children)
        {
            if (dot.Name != "Dot")
                continue;
            float far = ++i * Step + Step / 2;
            dot.Active = far < slid.Length();
            if (dot.Active)
                dot.Rect!.Anchored = slid / slid.Length() * far;
        }
    }
}
