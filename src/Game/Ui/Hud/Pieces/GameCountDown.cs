using System.Collections;

namespace Windage.Ui.Hud.Pieces;

/// <summary>Warns when a time level is nearly over. The time itself stands in the battle's panel.</summary>
public sealed class GameCountDown : Component, ILevelClock
{
    private const float WarnAt = 5;
    private const int Beeps = 4;

    private bool hasWarned;

    public ClipPlayer sliaderAni { get; set; } = null!;

    public void OnCountDown(float secondsLeft, float shareLeft)
    {
        if (hasWarned || secondsLeft is > WarnAt or 0)
            return;
        hasWarned = true;
        sliaderAni.Play("WarningAni");
        StartRoutine(Beep());
    }

    private static IEnumerator Beep()
    {
        for (int i = 0; i < Beeps; i++)
        {
            SoundManager.Instance.Play(GlobalConstans.SE_WARNING);
            yield return Wait.Seconds(1);
        }
        SoundManager.Instance.Play(GlobalConstans.SE_GAMEOVER);
    }
}
