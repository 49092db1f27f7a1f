using System.Collections;

namespace Windage.Battle.Field;

/// <summary>Another weapon in the middle of a battle.</summary>
public static partial class StaticObjectManager
{
    private const float LowBelow = -20, RiseTime = 0.3f;

    /// <summary>A routine that changes the weapon in hand; the callback hears whether it did. The old one stays until the new one is there.</summary>
    public static IEnumerator SwapWeapon(int weaponID, bool isRewardWeapon, bool showGunPower, Action<bool>? callback)
    {
        if (isSwaping)
        {
            callback?.Invoke(false);
            yield break;
        }
        BattleLinks.Instance.Reports.LogChangeWeapon(PlayerProxy.Instance.maxlevel, weaponID);
        isSwaping = true;
        bool done = false;
        // The end comes also when the battle is left meanwhile.
        try
        {
            yield return Swap(weaponID, isRewardWeapon, () => done = true);
        }
        finally
        {
            isSwaping = false;
        }
        callback?.Invoke(done);
    }

    private static Shooter.Shooter? Present => World.Current.Scenes.FindComponent<Shoot>()?.mTranShooter.Get<Shooter.Shooter>();

    private static IEnumerator Swap(int weaponID, bool isRewardWeapon, Action done)
    {
        string path = ArmController.GetWeaponSrc(weaponID);
        AssetLoad<Template> load = Resources.LoadAsync<Template>(path);
        yield return load;
        // A shot comes to its end with the weapon that it left.
        yield return Wait.Until(static () => Present is not { bulletFlying: true } || ShootMediator.isMatch);
        // The battle may have been left meanwhile.
        if (Present is not { } shooter)
            yield break;
        if (DataManager.Instance.csvData.GetWeaponByid(weaponID) is not { } row || load.Asset?.Instantiate().Get<ArmController>() is not { } arm)
        {
            Log.Error($"weapon {weaponID} can't be taken in hand: '{path}' is no weapon");
            yield break;
        }
        if (shooter.armCtrl is { } old && old)
            old.Object.DestroyNow();
        TakeInHand(shooter, arm, weaponID);
        if (!arm.Get<AutoHandlePositionHandleData>())
            Raise(arm.Object);
        // The eye's own number here, unlike the one that levels are written with.
        TakeCrosshairPose(arm, isWide: shooter.eyeCamera.FieldOfView == 80);
        arm.LoadMuzzleEffect(weaponID);
        WeaponType type = (WeaponType)row.weaponType;
        if (type is WeaponType.Shotgun or WeaponType.Shotgun_Range)
        {
            arm.AutoAim();
            shooter.OnChangeShotGun();
        }
        arm.InitWeaponParts(weaponID);
        yield return SwapCrosshair(shooter, CrosshairOf(type, arm));
        if (shooter.mCurPlayer is { } player)
        {
            player.weapon = row;
            World.Current.Scenes.FindComponent<IMagazineDisplay>()?.OnChangeWeapon(row, player, isRewardWeapon);
        }
        done();
    }

    /// <summary>It comes up from below.</summary>
    private static void Raise(SceneObject arm)
    {
        float height = arm.Position.Y;
        arm.Position = arm.Position with { Y = LowBelow };
        Tween.MoveY(arm, height, RiseTime);
    }

    private static IEnumerator SwapCrosshair(Shooter.Shooter shooter, string name)
    {
        if (goCrossHair is { } same && same.Name == name)
        {
            shooter.InitCrosshairState();
            if (shooter.aimCtrl.Object.GetInChildren<CrosshairObject>() is { } shown)
                UpdateCrosshairPos(shown.Object);
            yield break;
        }
        SceneObject? old = goCrossHair;
        bool failed = false;
        LoadCrosshair(new EquipTemplateLoader(), name, problem =>
        {
            Log.Error(problem);
            failed = true;
        });
        while (!failed && goCrossHair == old)
            yield return null;
        if (failed)
            yield break;
        SceneUtils.SafeDestroy(old);
        shooter.CrosshairLoaded(goCrossHair);
    }
}
