namespace Windage.Config;

/// <summary>An item of the built-in lists. `itemName` and `itemDesc` are ids of texts; what the parameters mean depends on the type.</summary>
public readonly record struct LevelItemsDefine(int ID, int itemName, int itemDesc, string? itemIcon, int itemType, int itemParam1, float itemParam2 = 0);

/// <summary>The items that may be taken into a level, those of the challenge screens, and the animal heads of the map.</summary>
public static class LevelItemManager
{
    private static readonly Dictionary<int, LevelItemsDefine> levelItemDict = ById(
        new(1, 46001, 46101, "IconSkill01", 1, 2),
        new(2, 46002, 46102, "IconSkill02", 2, 20),
        new(3, 46003, 46103, "IconSkill03", 3, 2),
        new(4, 46004, 46104, "IconSkill04", 4, 15, 0.3f),
        new(5, 46005, 46105, "IconSkill05", 5, 2),
        new(6, 46006, 46106, "IconSkill06", 6, 2),
        new(7, 46007, 46107, "IconSkill07", 7, 51, 10),
        new(8, 46008, 46108, "IconSkill08", 8, 50, 6),
        new(9, 46009, 46109, "IconSkill09", 9, 15));

    private static readonly Dictionary<int, ChallengeItemsDefine> challengeItemDict = ById(
        new(0, 46009, 46109, "WeaponSkill06", 1, 2),
        new(1, 46010, 46110, "WeaponSkill10", 2, 20),
        new(2, 46011, 46111, "WeaponSkill07", 3, 2),
        new(3, 46012, 46112, "WeaponSkill08", 4, 15, 0.3f),
        new(4, 46013, 46113, "WeaponSkill09", 5, 2));

    private static readonly Dictionary<int, AnimalItemsDefine> animalItemDict = ById(
        new(60000, 60000, 60000, "MapLevelZebra_UI", 1, 2),
        new(60001, 46010, 46110, "MapLevelGazelle_UI", 2, 20),
        new(60002, 46011, 46111, "MapLevelTiger_UI", 3, 2),
        new(60003, 46012, 46112, "MapLevelLion_UI", 4, 15, 0.3f),
        new(60004, 46013, 46113, "MapLevelEagle_UI", 5, 2));

    // Each gives an item of zeros without an icon for an id that its list lacks.

    public static LevelItemsDefine GetLevelItemsByID(int id) => levelItemDict.GetValueOrDefault(id);
    public static ChallengeItemsDefine GetChallengeItemsByID(int id) => challengeItemDict.GetValueOrDefault(id);
    public static AnimalItemsDefine GetAnimalHeadItemsByID(int id) => animalItemDict.GetValueOrDefault(id);

    private static Dictionary<int, LevelItemsDefine> ById(params ReadOnlySpan<LevelItemsDefine> items)
    {
        Dictionary<int, LevelItemsDefine> all = [];
        foreach (LevelItemsDefine item in items)
            all.Add(item.ID, item);
        return all;
    }
}
