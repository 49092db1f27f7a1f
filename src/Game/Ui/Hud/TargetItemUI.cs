namespace Windage.Ui.Hud;

/// <summary>A target of a wave: a sign that slides along the strip while it flies, and a numbered arrow until it first comes into sight.</summary>
public sealed class TargetItemUI
{
    private readonly TargetObject targetObj;
    private readonly SceneObject signSlider, arrow, sequenceTxt;
    private readonly float halfWidth;
    private Tween? ltdDelay, ltdContrl;
    private bool isEnable;

    public TargetItemUI(TargetObject target, int number, SceneObject sign, SceneObject arrow, float width)
    {
        (targetObj, signSlider, this.arrow, halfWidth) = (target, sign, arrow, width / 2);
        sequenceTxt = arrow["Text"];
        sequenceTxt.Require<Label>().SetNumber(number);
        signSlider.LocalPosition = new Vector3(-halfWidth, 0, 0);
        arrow.Active = false;
        OnTargetActive(target.m_targetData.CtrlAniStartDelay);
    }

    private void OnTargetActive(float delay) => ltdDelay = Tween.Delay(delay, OnPlayAni, signSlider);

    private void OnPlayAni()
    {
        isEnable = true;
        SetSignSliderSpeed();
    }

    /// <summary>Moves on at the target's present speed: the sign arrives when the target does.</summary>
    public void SetSignSliderSpeed()
    {
        if (ltdDelay is { IsDone: false } && !isEnable || targetObj.s_isDead)
            return;
        ltdContrl?.Cancel();
        float left = (halfWidth - signSlider.LocalPosition.X) / (2 * halfWidth), speed = targetObj.m_targetData.CtrlAniSpeed * targetObj.animSpeedRatio;
        float seconds = targetObj.GetAniLenth() * left / speed;
        if (seconds > 0 && float.IsFinite(seconds))
            ltdContrl = Tween.MoveLocal(signSlider, new Vector3(halfWidth, 0, 0), seconds).Done(PlayAnimationRecursive);
    }

    /// <summary>In a dungeon the living fly their path over and over.</summary>
    private void PlayAnimationRecursive()
    {
        if (BattleMode.Current is not DungeonBattle || targetObj.s_isDead)
            return;
        signSlider.LocalPosition = new Vector3(-halfWidth, 0, 0);
        OnPlayAni();
    }

    public void OnPause(bool isPause)
    {
        foreach (Tween? move in (ReadOnlySpan<Tween?>)[ltdDelay, ltdContrl])
        {
            if (isPause)
                move?.Pause();
            else
                move?.Resume();
        }
        targetObj.PauseDelayTarget(isPause);
    }

    /// <summary>Each frame: the arrow stands at the edge that the target is behind.</summary>
    public void BeforeComingIntoView(Camera eye, Vector2 size)
    {
        if (!isEnable || targetObj.m_transArrowRoot is not { } anchor || !anchor)
            return;
        Vector2 seen = EdgeView.Of(anchor.Position, eye);
        isEnable = !EdgeView.IsSeen(seen.X);
        arrow.Active = isEnable;
        if (!isEnable)
            return;
        float side = seen.X <= 0 ? -1 : 1;
        arrow.LocalPosition = new Vector3(side * size.X / 2, (seen.Y - 0.5f) * size.Y, 0);
        arrow.LocalScale = sequenceTxt.LocalScale = new Vector3(-side, 1, 1);
    }

    /// <summary>Something was shot: it leaves when that was its target.</summary>
    public void OnTargetDestroy()
    {
        if (targetObj.s_isDead)
            Hide();
    }

    public void Hide()
    {
        ltdDelay?.Cancel();
        ltdContrl?.Cancel();
        isEnable = false;
        arrow.Active = false;
        signSlider.Active = false;
    }

    public void GiveBack()
    {
        Hide();
        Items.GiveBack(arrow);
        Items.GiveBack(signSlider);
    }
}
