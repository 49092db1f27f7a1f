namespace Windage.Profile;

/// <summary>Something that adds to the five numbers of the weapon in use.</summary>
public class AttributeDataBaseClass
{
    public const byte attributeCount = AttributeInfo.attributeCount;

    /// <summary>Damage.</summary>
    public virtual int GetWeiLi() => 0;
    public virtual int GetWeiLi(WeaponType weaponType) => 0;
    public virtual float GetReloadSpeed() => 0;
    public virtual float GetScopeFOVMax() => 0;
    public virtual int GetMagazine() => 0;
    public virtual float GetFillSpeed() => 0;
}

/// <summary>The five numbers of each weapon with the upgrades that the player bought. The shop sets them again after an upgrade.</summary>
public sealed class WeaponAttributeData : AttributeDataBaseClass
{
    private readonly Dictionary<int, float[]> values = [];

    public static WeaponAttributeData instance => World.Current.Shared<WeaponAttributeData>();

    /// <summary>The type that the level asks for; set before it loads.</summary>
    public WeaponType currentUseWeaponType { get; set; }

    /// <summary>In the hands of who has none of that type yet: it handles as it would new, without its power.</summary>
    public int weaponOnShow { get; set; }

    public int CurrentUseWeaponID => Player.instance.GetWeaponInUse(currentUseWeaponType);

    public float GetWeaponAttributeValue(int weaponID, AttributeType type)
    {
        ref float value = ref ValuesOf(weaponID)[(int)type];
        if (value == 0)
            foreach (AttributeUpdateInfo bought in Player.instance.GetWeaponSaveInfo(weaponID).AttributeLevel)
                if (bought.AttributeType == (int)type)
                    value += Player.GetAttributeInfo(bought.AttributeID, bought.AttributeLevel).value;
        return value;
    }

    public void SetWeaponAttributeValue(int weaponID, AttributeType type, float value) => ValuesOf(weaponID)[(int)type] = value;

    /// <summary>Stronger than what the player has in hand for such levels, with all that he has improved about it.</summary>
    public bool IsStronger(WeaponDefine weapon) =>
        GetWeaponAttributeValue(weapon.id, AttributeType.Hurt) > GetWeaponAttributeValue(Player.instance.GetWeaponInUse((WeaponType)weapon.weaponType), AttributeType.Hurt);

    public float GetScaling(AttributeType type) => GetWeaponAttributeValue(CurrentUseWeaponID, type);
    public static string GetAttributeName(AttributeType type) => AttributeInfo.GetTypeName(type);

    public override int GetWeiLi() => (int)GetScaling(AttributeType.Hurt);
    public override int GetWeiLi(WeaponType weaponType) => (int)GetWeaponAttributeValue(Player.instance.GetWeaponInUse(weaponType), AttributeType.Hurt);
    public override float GetReloadSpeed() => Handling(AttributeType.Speed);
    public override float GetScopeFOVMax() => Handling(AttributeType.Range);
    public override int GetMagazine() => (int)Handling(AttributeType.Magazine);
    public override float GetFillSpeed() => Handling(AttributeType.Reload);

    private float Handling(AttributeType type) => CurrentUseWeaponID <= 0 && DataManager.Instance.csvData.GetWeaponByid(weaponOnShow) is { } shown
        ? AttributeInfo.LeastOf(shown, type) : GetScaling(type);

    private float[] ValuesOf(int weaponID)
    {
        if (!values.TryGetValue(weaponID, out float[]? known))
            values.Add(weaponID, known = new float[AttributeInfo.attributeCount]);
        return known;
    }
}

/// <summary>What the battle reads: the sums over everything that adds to the weapon in use.</summary>
public static class CacheDataClass
{
    public static readonly PerGame<AttributeDataBaseClass[]> Sources = new(static () => [WeaponAttributeData.instance]);

    public static int GetWeiLi() => (int)Sum(static s => s.GetWeiLi());
    public static float GetReloadSpeed() => Sum(static s => s.GetReloadSpeed());
    public static float GetScopeFOVMax() => Sum(static s => s.GetScopeFOVMax());
    public static int GetMagazine() => (int)Sum(static s => s.GetMagazine());
    public static float GetFillSpeed() => Sum(static s => s.GetFillSpeed());

    public static int GetWeiLi(WeaponType weaponType)
    {
        int sum = 0;
        foreach (AttributeDataBaseClass source in Sources.Value)
            sum += source.GetWeiLi(weaponType);
        return sum;
    }

    public static float GetAttributeByType(AttributeType type) => type switch
    {
        AttributeType.Hurt => GetWeiLi(),
        AttributeType.Speed => GetReloadSpeed(),
        AttributeType.Range => GetScopeFOVMax(),
        AttributeType.Magazine => GetMagazine(),
        AttributeType.Reload => GetFillSpeed(),
        _ => 0,
    };

    public static float CalculationTalentValue(WeaponPropertyDefine row, int level) => AttributeInfo.At(row.ValueList, level);

    private static float Sum(Func<AttributeDataBaseClass, float> part)
    {
        float sum = 0;
        foreach (AttributeDataBaseClass source in Sources.Value)
            sum += part(source);
        return sum;
    }
}
