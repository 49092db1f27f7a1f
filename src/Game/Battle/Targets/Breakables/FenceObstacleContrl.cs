namespace Windage.Battle.Targets.Breakables;

/// <summary>A door that shakes when it is struck and falls in the end; clips of its target call it.</summary>
public sealed class FenceObstacleContrl : Component
{
    private const string Hit = "Door_Hit", Die = "Door_Die";

    public ClipPlayer mAnimation { get; set; } = null!;

    public void OnAttacked()
    {
        if (!mAnimation.IsPlaying(Hit) && !mAnimation.IsPlaying(Die))
            mAnimation.Play(Hit);
    }

    public void OnDie()
    {
        mAnimation.Rewind(Die);
        mAnimation.Play(Die);
    }
}
