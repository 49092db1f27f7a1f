/*
 * Holds the usable weapons of one type and keeps one on show at a point. The constructor shows the
 * weapon in use, or one on sale when the list is empty. Setting currentIndex puts another weapon
 * in use and calls Show, which slides the old one off to one side while the new one comes in from
 * the other. Dress fits the model to its stand, and the stands come from the pool and go back
 * through PutAway.
 */
namespace Windage.Ui.Hud.Entry;

/// <summary>Shows one of the player's weapons of a kind at a point, and slides the next one in. The one shown is the one in use.</summary>
public sealed class BattleUI_WeaponShowControll
{
    private const float MoveNeedTime = 1, Aside = 2, Size = 0.8f, Longest = 1.04f, Leans = -80;
    private const string Stand = "NEW_Prefabs/WeaponModel";

    private readonly List<WeaponDefine> weaponDefineList;
    private readonly SceneObject s_weaponPoint;
    /// <summary>
    /// At most two stands are out at once: the one shown and the one sliding away.
    /// </summary>
    private SceneObject? s_currentWeaponObject, s_oldWeaponObject;
    private Tween? s_lTDescrNewWeaponMove, s_lTDescrOldWeaponMove;
    private int s_currentIndex;

    /// <summary>A weapon has arrived.</summary>
    public Action? moveOverEvent { get; set; }

    public BattleUI_WeaponShowControll(WeaponType type, SceneObject weaponPoint)
    {
        s_weaponPoint = weaponPoint;
        weaponDefineList = BattleDataSource.GetCanUseWeaponListByWeaponType(type, out int inUse);
        // A negative index, when none of the list is in use, becomes the first weapon, which the
        // next call then puts in use.
        s_currentIndex = Math.Max(inUse, 0);
        if (weaponDefineList.Count > 0)
            OnCurrentIndexChange(s_currentIndex);
        else if (BattleDataSource.OnSale(type) is { } wanted)
            Show(wanted, s_currentIndex);
    }

    public int ListCount => weaponDefineList.Count;

    /// <summary>One to buy when the player owns none of the kind.</summary>
    public WeaponDefine? weaponDefine { get; private set; }
    public int CurrentWeaponID => weaponDefine?.id ?? 0;

    public int currentIndex
    {
        get => s_currentIndex;
        set
        {
            if (value < 0 || value >= weaponDefineList.Count || value == s_currentIndex)
                return;
            // Has to run before s_currentIndex changes, because Show compares the two to choose
            // the side.
            OnCurrentIndexChange(value);
            s_currentIndex = value;
        }
    }

    private void OnCurrentIndexChange(int value)
    {
        BattleDataSource.SetUseWeapon(weaponDefineList[value].id);
        Show(weaponDefineList[value], value);
    }

    private void Show(WeaponDefine weapon, int value)
    {
        weaponDefine = weapon;
        // The first weapon starts in its place. Going from index 1 to 2, the new one comes from 2
        // and the old one leaves to -2; going back, the sides are swapped.
        float from = s_currentWeaponObject is null ? 0 : value < s_currentIndex ? -Aside : Aside;
        if (s_currentWeaponObject is { } leaving)
        {
            // A weapon still leaving from the change before is given back at once, as its field is
            // needed for the next one.
            PutAway(ref s_oldWeaponObject, ref s_lTDescrOldWeaponMove);
            s_oldWeaponObject = leaving;
            s_lTDescrOldWeaponMove = Slide(leaving, -from).Done(() => PutAway(ref s_oldWeaponObject, ref s_lTDescrOldWeaponMove));
        }
        // The leaving weapon may not have arrived yet. Its old move would pull against the new one
        // and raise moveOverEvent for a weapon that is gone.
        s_lTDescrNewWeaponMove?.Cancel();
        s_currentWeaponObject = Items.Take(Stand, Stand, s_weaponPoint);
        if (s_currentWeaponObject is not { } shown)
            return;
        Dress(shown["Model"].Require<ModelRenderer>(), Resources.Load<Model>($"NewWeaponModel/{weapon.srcName}"));
        (shown.LocalPosition, shown.LocalScale) = (new Vector3(0, 0, from), new Vector3(Size));
        s_lTDescrNewWeaponMove = Slide(shown, 0).Done(() =>
        {
            s_lTDescrNewWeaponMove = null;
            moveOverEvent?.Invoke();
        });
    }

    /// <summary>Its middle stands on the point, and the longest still fits. What is higher than long, such as a bow, leans back.</summary>
    public static void Dress(ModelRenderer stand, Model? model)
    {
        stand.Model = model;
        // A pooled stand may still carry the bone poses of the weapon it held before.
        stand.BonePoses = [];
        if (model is null)
            return;
        Vector3 extent = model.Max - model.Min, middle = (model.Min + model.Max) / 2;
        bool leans = extent.Y > extent.Z;
        if (leans && model.Skeleton is { } skeleton && stand.BoneIndex("arrow") is >= 0 and var arrow)
        {
            // An arrow on the string takes more room than the bow: it stays in its quiver, and the bow hangs by its grip.
            stand.BonePoses = [.. skeleton.RestPoses];
            // Scaled to nothing, the arrow can't be seen. The poses were copied above, so the
            // model's own skeleton stays as it is.
            stand.BonePoses[arrow] = Matrix4x4.CreateScale(0);
            if (stand.BoneIndex("grip_l") is >= 0 and var grip)
                middle.Z = skeleton.RestPoses[grip].Translation.Z;
        }
        // Shrinks but never enlarges: a length of 2.08 gives 0.5, and one of 0.5 stays at 1.
        float size = Math.Min(Longest / (leans ? extent.Y : extent.Z), 1);
        Quaternion turned = Angles.FromEuler(leans ? Leans : 0, 0, 0);
        (stand.Object.LocalScale, stand.Object.LocalRotation) = (new Vector3(size), turned);
        // The middle is scaled and turned just as the model is, then taken away, so that it lands
        // on the stand's origin.
        stand.Object.LocalPosition = Vector3.Transform(middle * -size, turned);
    }

    private static Tween Slide(SceneObject weapon, float to) => Tween.MoveLocal(weapon, new Vector3(0, 0, to), MoveNeedTime).With(Ease.OutCubic);

    private static void PutAway(ref SceneObject? weapon, ref Tween? move)
    {
        move?.Cancel();
        Items.GiveBack(weapon);
        (weapon, move) = (null, null);
    }

    public void Destroy()
    {
        PutAway(ref s_oldWeaponObject, ref s_lTDescrOldWeaponMove);
        PutAway(ref s_currentWeaponObject, ref s_lTDescrNewWeaponMove);
    }
}
