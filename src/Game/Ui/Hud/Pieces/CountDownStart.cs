namespace Windage.Ui.Hud.Pieces;

/// <summary>Three, two, one before a time level. Its clip's length is how long the start waits.</summary>
public sealed class CountDownStart : Component, IStartCountDown
{
    public ClipPlayer ani { get; set; } = null!;

    public Tween PlayCountDownAni(float delay) => Tween.Delay(delay, () => ani.Play(GlobalConstans.CountDownStartAnimationName), Object);
    public float GetAniLength() => ani.Length(GlobalConstans.CountDownStartAnimationName);
    public void PauseAni(bool isPause) => ani.SetSpeed(GlobalConstans.CountDownStartAnimationName, isPause ? 0 : 1);

    /// <summary>Called by the clip.</summary>
    public void PlaySound(string sound) => SoundManager.Instance.Play(sound);
}
