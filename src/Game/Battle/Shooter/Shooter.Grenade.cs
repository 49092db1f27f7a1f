namespace Windage.Battle.Shooter;

// The grenade that a level item brings: thrown to the mark that shows while it is aimed.
public sealed partial class Shooter
{
    private bool HasGrenade => mCurPlayer?.tempWeaponType == TemporaryWeaponType.Grenade;

    private void ShowGrenadeMark(bool show)
    {
        if (HasGrenade && baseView is { grenadeEffectCtrl: { } mark } && mark)
            mark.ShowEffect(show, Utils.GetAspectFromFov((int)eyeCamera.FieldOfView) * targetMgr!.Max_Target_Z);
    }

    /// <summary>The clip of the throw does the rest.</summary>
    private void GrenadeFire(ArmController arm)
    {
        bulletFlying = true;
        mCurPlayer!.ArrowSpeedFactor = arm.bulletSpeed;
        targetMgr!.PauseRoundAnim(Round);
        arm.GrenadeShootGo();
    }
}
