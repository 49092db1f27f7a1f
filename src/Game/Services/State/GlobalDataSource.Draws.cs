namespace Windage.Services.State;

// What random draws and their screens share.
public sealed partial class GlobalDataSource
{
    private const int MostDraws = 5;

    private static readonly string[] GradeSprites = ["WeaponC_ui", "WeaponB_ui", "WeaponA_ui", "WeaponS_ui", "WeaponSs_ui", "WeaponSSS_ui"];

    private int s_count = 1;

    /// <summary>Which draw comes next, 1 to 5.</summary>
    public int rollerCount
    {
        get => s_count;
        set => s_count = Math.Clamp(value, 1, MostDraws);
    }

    /// <summary>By draw, 1 to 5.</summary>
    public IReadOnlyDictionary<int, RewardInfo> RandomInfoShotGun { get; } = DrawOdds.ForShotguns();
    public IReadOnlyDictionary<int, RewardInfo> RandomInfoRifle { get; } = DrawOdds.ForRifles();

    /// <summary>In percent.</summary>
    public static float GetProbability(RewardInfo info, RewardType type) => info.rewardInfoDic[type].probability * 100;

    /// <summary>A weapon as it lies on cards and in lists.</summary>
    public static Sprite? GetUnlockWeaponImg(int weaponID) => Resources.Load<Sprite>($"Weapon/WeaponDiagram/{weaponID}");

    /// <summary>The letter of a grade, 0 to 5; none for another.</summary>
    public static Sprite? GetWeaponGrade(int grade) => (uint)grade < (uint)GradeSprites.Length ? Resources.Load<Sprite>(GradeSprites[grade]) : null;

    /// <summary>A panel of that class on an object from the pool, outside the layers.</summary>
    public static T? CreatController<T>(UITag uITag, PoolType poolType) where T : UISubController, new()
    {
        if (ObjectPool.Instance?.Pop(new PoolLabel(poolType, uITag.ToString()), GlobalConstans.uiPathDic[uITag]) is not { } root)
            return null;
        T made = new();
        made.Init(root);
        return made;
    }
}
