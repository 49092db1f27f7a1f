namespace Windage.DevTools.Scenes;

/// <summary>A slide that glides to the nearest quarter when it is let go, or to the one whose button is pressed.</summary>
[TestScene("Service/Snapping")]
public sealed class Test : Component
{
    private const float SMOOTH_TIME = 0.2f, Near = 0.01f;

    private Slider slider = null!;
    private float mTargetValue, mMoveSpeed;
    private bool mNeedMove;

    protected override void OnStart()
    {
        Studio.Look(Object, default, 10);
        Label line = Studio.Buttons(Object, ("0", () => OnButtonClick(1)), ("1/4", () => OnButtonClick(2)), ("1/2", () => OnButtonClick(3)), ("3/4", () => OnButtonClick(4)), ("1", () => OnButtonClick(5)));
        slider = Resources.Load<Template>("DevTools/SnapSlide")!.Instantiate(line.Object.Parent).Require<Slider>();
    }

    /// <summary>The first button is the slide's left end, the fifth its right one.</summary>
    public void OnButtonClick(int value) => Go((value - 1) / 4f);

    private void Go(float to) => (mTargetValue, mMoveSpeed, mNeedMove) = (to, 0, true);

    protected override void Tick()
    {
        if (slider.IsHeld)
            mNeedMove = false;
        else if (!mNeedMove && MathF.Round(slider.Value * 4) / 4 is var quarter && quarter != slider.Value)
            Go(quarter);
        if (!mNeedMove)
            return;
        mNeedMove = MathF.Abs(slider.Value - mTargetValue) >= Near;
        slider.Value = mNeedMove ? CrosshairsMonitor.SmoothDamp(slider.Value, mTargetValue, ref mMoveSpeed, SMOOTH_TIME, Time.Delta) : mTargetValue;
    }
}
