namespace Windage.Battle.Field;

/// <summary>The field of the battle, and the hands, bow and crosshair that are made once and go from battle to battle.</summary>
public static partial class StaticObjectManager
{
    public enum CacheStatus { Create, Cached }

    private sealed class Kept
    {
        public SceneObject? Field, Arm, Bow, CrossHair;
        public readonly Dictionary<int, SceneObject> MuzzleEffects = [], MuzzleBulletEffects = [];
        public CacheStatus Status;
        public bool IsSwaping;
    }

    private static Kept Now => World.Current.Shared<Kept>();

    /// <summary>The root of the loaded field, with its plug-in.</summary>
    public static SceneObject? goField { get => Alive(Now.Field); set => Now.Field = value; }
    public static SceneObject? goArm { get => Alive(Now.Arm); set => Now.Arm = value; }
    public static SceneObject? goBow { get => Alive(Now.Bow); set => Now.Bow = value; }

    /// <summary>Carries the name of the template it was made from.</summary>
    public static SceneObject? goCrossHair { get => Alive(Now.CrossHair); set => Now.CrossHair = value; }

    /// <summary>By weapon.</summary>
    public static Dictionary<int, SceneObject> muzzleEffectDic => Now.MuzzleEffects;
    public static Dictionary<int, SceneObject> muzzleBulletEffectDic => Now.MuzzleBulletEffects;
    public static CacheStatus cacheStatus { get => Now.Status; private set => Now.Status = value; }

    /// <summary>The weapon is being changed.</summary>
    public static bool isSwaping { get => Now.IsSwaping; private set => Now.IsSwaping = value; }

    /// <summary>Parks hands and bow until the next battle.</summary>
    public static void safeReuse()
    {
        if (goBow is { } bow)
        {
            List<SceneObject> arrows = [];
            SceneUtils.FindChilds(bow, "Arrow", arrows);
            foreach (SceneObject arrow in arrows)
            {
                if (arrow.Get<ArrowObject>() is { } projectile)
                    projectile.bRef = false;
                arrow.Destroy();
            }
            Park(bow);
        }
        if (goArm is { } arm)
            Park(arm);
        ArrowManager.clearInstance();
    }

    /// <summary>False when there is none to bring back.</summary>
    public static bool activeReused(EquipType type)
    {
        if ((type == EquipType.Arm ? goArm : goBow) is not { } kept)
            return false;
        kept.Active = true;
        return true;
    }

    /// <summary>The field is over. One that came with a scene has gone with it.</summary>
    public static void safeFree()
    {
        if (goField is { } field && field.Scene == World.Current.Scenes.Survivors)
            field.Destroy();
        goField = null;
        BattleDataSource.Instance.ForgetTargets();
        Rooms.BattleRoomManager.Instance.Begin([]);
    }

    /// <summary>Puts a crosshair where the weapon in hand wants it.</summary>
    public static void UpdateCrosshairPos(SceneObject crosshair)
    {
        TransformCross pose = GamePredata.Instance.CrosshairTrans;
        crosshair.SetLocalPose(pose.position, Angles.FromEuler(pose.rotation));
        crosshair.LocalScale = pose.scale;
    }

    private static void Park(SceneObject thing)
    {
        thing.SetParent(null);
        thing.SetPose(Vector3.Zero, Quaternion.Identity);
        thing.LocalScale = Vector3.One;
        thing.SurviveLoads();
        thing.Active = false;
    }

    private static SceneObject? Alive(SceneObject? thing) => thing ? thing : null;
}
