/*
 * Draws the progress of the ranked run on a bar in five fixed positions. It is drawn on start and
 * again at each REFRESH_RANK_MAP, until OnDestroyed takes the listener away.
 */
namespace Windage.Modes.Ranking;

/// <summary>How far the player's run has come: a flag on the way, a medal at its end.</summary>
public sealed class RankMapCtrl : Component
{
    private const float Above = 16;

    private static readonly float[] mSliderConfig = [0, 0.2f, 0.5f, 0.8f, 1];

    [Child("Bar/Fill")] public Image mImgSlider { get; set; } = null!;
    [Child("Flag")] public SceneObject goFlag { get; set; } = null!;
    [Child("Medal")] public SceneObject goMial { get; set; } = null!;

    protected override void OnCreated() => EventBus.AddListener(RankingPanel.REFRESH_RANK_MAP, OnSetProgress, permanent: true);
    protected override void OnDestroyed() => EventBus.RemoveListener(RankingPanel.REFRESH_RANK_MAP, OnSetProgress);
    protected override void OnStart() => OnSetProgress();

    public void OnSetProgress()
    {
        // Five won stages make one step: 12 won give index 2 and half the bar, 20 give index 4 and
        // all of it.
        int won = Player.instance.RankingLv, index = Math.Clamp(won / 5, 0, mSliderConfig.Length - 1);
        (goFlag.Active, goMial.Active) = (!RankingManager.IsFinished, RankingManager.IsFinished);
        UiRect bar = mImgSlider.Object.Parent!.Rect!;
        // Offsets count from the bar's middle: at 0.2 of a bar 600 wide, x is -180.
        goFlag.Rect!.Anchored = goMial.Rect!.Anchored = new Vector2((mSliderConfig[index] - 0.5f) * bar.Size.X, Above);
        mImgSlider.Amount = mSliderConfig[index];
    }
}
