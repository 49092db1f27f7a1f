namespace Windage.Battle.Targets.Breakables;

/// <summary>A clown in a box: a shot on the button lets him out for a while, and then his belly counts.</summary>
public sealed class ClownController : AnimationPlayer
{
    private const string OpenBox = "openBox", CloseBox = "closeBox", Hit = "hit", Opening = "openAction";
    private const float JumpsAt = 0.5f, Push = 100;

    private float mLastUpdateTime;
    private bool mIsOpenBox, mJump;

    /// <summary>Seconds that the box stays open.</summary>
    public float SwingTime { get; set; } = 10;

    [Child("Model")] public Animator anim { get; set; } = null!;
    [Child("Model/belly")] public Collider bellyCol { get; set; } = null!;
    [Child("Model/button")] public Collider anniuCol { get; set; } = null!;

    /// <summary>The box, which hops when he jumps.</summary>
    [Child(".", Optional = true)] public Body? bottomRigi { get; set; }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        if (sr?.hitCollider is not { } struck)
            return 0;
        if (mIsOpenBox && struck == bellyCol)
        {
            anim.ResetTrigger(OpenBox);
            anim.SetTrigger(Hit);
            SoundManager.Instance.Play("boing");
        }
        else if (!mIsOpenBox && struck == anniuCol)
        {
            (mIsOpenBox, mJump, mLastUpdateTime) = (true, false, Time.Now);
            anim.SetTrigger(OpenBox);
            SoundManager.Instance.Play("boing");
        }
        return 0;
    }

    /// <summary>One who has had enough bends over as after any other hit.</summary>
    public override float death(ShootResult sr, ShootData data) => hit(sr, data, 0, default);

    protected override void Tick()
    {
        if (!mIsOpenBox)
            return;
        if (Time.Now - mLastUpdateTime > SwingTime)
        {
            anim.SetTrigger(CloseBox);
            anim.ResetTrigger(OpenBox);
            mIsOpenBox = false;
        }
        if (mJump || anim.State != Opening || anim.StateTime < JumpsAt)
            return;
        mJump = true;
        if (bottomRigi)
            bottomRigi.AddForce((targetObj?.m_objShape ?? Object).Up * World.Current.Dice.Range(7f, 9f) * Push);
    }
}
