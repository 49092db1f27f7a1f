/*
 * Shows a warning above a target half a second after OnInit, plays its entry clip once and then
 * the cycle clip, and stays until OnExplode destroys it. LateTick keeps it over the model and
 * turned like the main camera.
 */
namespace Windage.Battle.Targets;

/// <summary>A warning that goes with a target which is about to blow up.</summary>
public sealed class BlastingPromptCtrl : Component
{
    private const string Enter = "BlastingPromptEnterAni", Cycle = "BlastingPromptCycleAni";
    private const float Before = 0.5f, Above = 0.5f, Free = 2;

    private SceneObject? blastTrans;
    private bool isEnter;

    public ClipPlayer mAni { get; set; } = null!;

    /// <summary>What is seen of it.</summary>
    [Child] public SceneObject goRoot { get; set; } = null!;

    /// <summary>
    /// The height is twice the rise from the model's position to its middle, plus 2: a middle 1.5
    /// up gives goRoot a local height of 5. Without a ModelCenter goRoot keeps the place it had.
    /// </summary>
    public void OnInit(TargetObject target)
    {
        blastTrans = target.m_objShape;
        goRoot.Active = false;
        // Clear of its head, however tall it is.
        if (target.ModelCenter is { } middle)
            goRoot.LocalPosition = new Vector3(0, 2 * (middle.Position.Y - blastTrans.Position.Y) + Free, 0);
        Tween.Delay(Before, () =>
        {
            isEnter = goRoot.Active = true;
            OnPlayTipAni();
        }, Object);
    }

    public void OnPlayTipAni()
    {
        mAni.Play(Enter);
        Tween.Delay(mAni.Length(Enter), () => mAni.Play(Cycle), Object);
    }

    public void OnExplode()
    {
        isEnter = false;
        Object.Destroy();
    }

    protected override void LateTick()
    {
        if (isEnter && blastTrans && Camera.Main is { } eye)
            Object.SetPose(blastTrans.Position + new Vector3(0, Above, 0), eye.Object.Rotation);
    }
}
