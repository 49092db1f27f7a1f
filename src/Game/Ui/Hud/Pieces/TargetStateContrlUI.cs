namespace Windage.Ui.Hud.Pieces;

/// <summary>Holds a wave back until its banner has been read, and keeps the signs of its targets in step with the battle.</summary>
public sealed class TargetStateContrlUI : Component, ITargetStrip
{
    private const string Banner = "WaveStartAnimation";

    public ClipPlayer goAni { get; set; } = null!;

    /// <summary>Shows where to touch.</summary>
    [Child] public ClipPlayer tapTips { get; set; } = null!;

    public void ShowOrHideTapTips(bool isShow)
    {
        tapTips.Object.Active = isShow;
        if (!isShow)
            return;
        tapTips.Play("TouchTipsEnterAni");
        Tween.Delay(tapTips.Length("TouchTipsEnterAni"), () => tapTips.Play("TouchTipsAni"), tapTips.Object);
    }

    public void PlayReadyAni() => goAni.Play(Banner);
    public float ReadyTime() => goAni.Length(Banner);

    public void PauseReadyAni(bool isPause) => goAni.SetSpeed(Banner, isPause ? 0 : 1);

    // The panel of waves builds the signs, counts them, and takes the dead ones away.
    public void OnWaveInit(TargetManager targets, int round) { }
    public void SetTargetCount(TargetManager targets, int round) { }
    public void OnTargetDie(TargetObject target) { }

    public void OnPauseOrStart(bool isPause)
    {
        foreach (TargetItemUI item in WaveTargets.Instance.All)
            item.OnPause(isPause);
    }

    public void OnChangeTargetSpeed()
    {
        foreach (TargetItemUI item in WaveTargets.Instance.All)
            item.SetSignSliderSpeed();
    }

    public void OnGameOver()
    {
        foreach (TargetItemUI item in WaveTargets.Instance.All)
            item.Hide();
    }
}
