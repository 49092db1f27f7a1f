using System.Collections;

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

    /// <summary>Sets the current level and loads its field. What goes wrong ends in the lobby.</summary>
    public static void LoadBattleField(int levelId, BattleType gametype) { }

    /// <summary>Parks hands and bow until the next battle.</summary>
    public static void safeReuse() { }

    /// <summary>False when there is none to bring back.</summary>
    public static bool activeReused(EquipType type) => false;

    /// <summary>Puts a crosshair where the weapon in hand wants it.</summary>
    public static void UpdateCrosshairPos(SceneObject crosshair) { }

    /// <summary>A routine that changes the weapon in hand; the callback hears whether it did.</summary>
    public static IEnumerator SwapWeapon(int weaponID, bool isRewardWeapon, bool showGunPower, Action<bool>? callback)
    {
        yield break;
    }

    private static SceneObject? Alive(SceneObject? thing) => thing ? thing : null;
}
