/*
 * Wraps one pooled bullet picture, which leaves either with its clip through PlayAnimation or at
 * once through Exit. Both end in Reset, which gives the object back, so an instance must not be
 * used after that.
 */
namespace Windage.Ui.Hud;

/// <summary>One bullet of the stack. It flies out of the stack before it goes back to the pool.</summary>
public sealed class BulletItemClass(SceneObject root)
{
    private readonly Image s_bulletImage = root["BulletItemIcon"].Require<Image>(), s_bulletKeImage = root["Bullet"].Require<Image>();
    private readonly ClipPlayer? s_animation = root.Get<ClipPlayer>();
    private Routine? s_workCoro;

    public SceneObject root { get; } = root;

    public void SetSprite(Sprite? bullet, Sprite? bulletKe) => (s_bulletImage.Sprite, s_bulletKeImage.Sprite) = (bullet, bulletKe);

    public void PlayAnimation()
    {
        Game.CancelCall(s_workCoro);
        s_workCoro = Game.DelayedCall(Reset, BattleDataSource.AnimationPlay(s_animation));
    }

    public void Exit()
    {
        Game.CancelCall(s_workCoro);
        Reset();
    }

    private void Reset()
    {
        // The object may have been destroyed while the clip was running.
        if (!root)
            return;
        if (s_animation && s_animation.Clips.Count > 0)
        {
            // The pool hands this object out again, so it must go back in its first pose, with the
            // images switched as at the start.
            s_animation.Stop();
            s_animation.Sample(s_animation.Clips[0], 0);
        }
        s_bulletImage.Object.Active = true;
        s_bulletKeImage.Object.Active = false;
        Items.GiveBack(root);
    }
}
