namespace Windage.Profile;

/// <summary>What an upgrade improves. The table WeaponProperty stores the numbers.</summary>
public enum AttributeType { NoFind = -1, Hurt, Speed, Range, Magazine, Reload }

/// <summary>A price.</summary>
public readonly record struct CostData(CostData.CurrencyType currencyType, int value)
{
    public enum CurrencyType { Gold, Diamond }
}

/// <summary>An attribute of a weapon at a level, with the price of the next one.</summary>
public sealed class AttributeInfo
{
    /// <summary>How many kinds of attributes there are.</summary>
    public const int attributeCount = 5;

    private readonly WeaponPropertyDefine? row;

    private AttributeInfo() { }

    public AttributeInfo(WeaponPropertyDefine row, int level)
    {
        this.row = row;
        id = row.ID;
        type = (AttributeType)row.propertyType;
        name = GetTypeName(type);
        maxLevel = row.ValueList.Length - 1;
        this.level = level;
        UpdateValueAndCost();
    }

    public int id { get; }
    public AttributeType type { get; private init; }
    public string name { get; } = "";
    public string describe => "";
    public int maxLevel { get; }
    public int level { get; set; }
    public float value { get; private set; }

    /// <summary>The next upgrade's price in gold, then in diamonds.</summary>
    public CostData[] costDatas { get; } = new CostData[2];

    public bool isUpgradeOver => level >= maxLevel;

    /// <summary>Stands for an attribute that no row describes.</summary>
    public static AttributeInfo GetNormal() => new() { type = AttributeType.NoFind };

    public static AttributeInfo GetAttributeInfoByAttributeID(int attributeID, int level) =>
        DataManager.Instance.csvData.GetWeaponPropertyByID(attributeID) is { ValueList.Length: > 0 } row ? new AttributeInfo(row, level) : GetNormal();

    public static string GetTypeName(AttributeType type) => Texts.GetLanguage(110000 + (int)type);

    /// <summary>What a weapon has of it when nothing is improved yet, and when everything is.</summary>
    public static float LeastOf(WeaponDefine weapon, AttributeType type) => SumOf(weapon, type, static _ => 0);
    public static float MostOf(WeaponDefine weapon, AttributeType type) => SumOf(weapon, type, static record => record.maxLevel);

    private static float SumOf(WeaponDefine weapon, AttributeType type, Func<AttributeInfo, int> level)
    {
        float sum = 0;
        foreach (int[] part in (ReadOnlySpan<int[]>)[weapon.muzzleProperties, weapon.triggerProperties, weapon.scopeProperties, weapon.magazineProperties])
            foreach (int id in part)
                if (GetAttributeInfoByAttributeID(id, 0) is var record && record.type == type)
                    sum += record.GetValueByLevel(level(record));
        return sum;
    }

    public float GetValueByLevel(int level) => row is null ? 0 : At(row.ValueList, level);

    /// <summary>Called after every change of the level.</summary>
    public void UpdateValueAndCost()
    {
        if (row is null)
            return;
        value = At(row.ValueList, level);
        costDatas[0] = new CostData(CostData.CurrencyType.Gold, At(row.CostCoinList, level));
        costDatas[1] = new CostData(CostData.CurrencyType.Diamond, At(row.CostDiamondList, level));
    }

    // Levels come from a saved file, which may know more of them than the table now does.
    internal static T? At<T>(T[] byLevel, int level) => byLevel.Length == 0 ? default : byLevel[Math.Clamp(level, 0, byLevel.Length - 1)];
}
