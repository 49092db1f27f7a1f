namespace Windage.Ui.Hud.Pieces;

/// <summary>Warns with each of the last seconds of a time level or a hunt. The time itself stands in the battle's panel.</summary>
public sealed class GameCountDown : Component, ILevelClock
{
    public const int WarnAt = 5;

    /// <summary>The second that was told last. None is told twice, though time may be won.</summary>
    private int told = WarnAt + 1;

    public ClipPlayer sliaderAni { get; set; } = null!;

    /// <summary>What is heard with the very last one.</summary>
    public string last { get; set; } = GlobalConstans.SE_GAMEOVER;

    public void OnCountDown(float secondsLeft, float shareLeft)
    {
        int seconds = (int)secondsLeft;
        if (seconds < 1 || seconds >= told)
            return;
        told = seconds;
        sliaderAni.Play("WarningAni");
        SoundManager.Instance.Play(seconds == 1 ? last : GlobalConstans.SE_WARNING);
    }
}
