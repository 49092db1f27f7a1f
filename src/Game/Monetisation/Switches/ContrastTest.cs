using System.Collections;

namespace Windage.Monetisation.Switches;

/// <summary>Which features this player has. Each install is drawn into a test group once a version; the group's switches hold for the whole run.</summary>
public static class ContrastTest
{
    public const string CONTRAST_NEW = "CONTRAST_NEW";

    /// <summary>A test of a feature that is off puts its own groups here.</summary>
    public static readonly PerGame<IReadOnlyList<ContrastTestItem>> Groups = new(static () => GroupTable.Shipped);

    /// <summary>The name of a group that this start is to play in, whatever was drawn; empty for none.</summary>
    public static readonly PerGame<string> Wanted = new(static () => Settings.Text("group"));

    private static readonly PerGame<IReadOnlyList<Meta>?> Metas = new(() => null);

    /// <summary>The preference that holds the group: another version draws anew.</summary>
    public static string CONTRAST_TEST_KEY => Global.Version + "_contrast_test";

    public static int testGroupCount => Groups.Value.Count;
    public static List<int> testGroupIds => [.. Groups.Value.Select(static g => g.id)];
    public static List<string> testGroupNames => [.. Groups.Value.Select(static g => g.name)];

    public static bool Has(Meta meta) => Metas.Value?.Contains(meta) == true;
    public static bool ValidateGroupId(int groupId) => Groups.Value.Any(g => g.id == groupId);
    public static string GetGroupName(int contrastGroupId) => Groups.Value.First(g => g.id == contrastGroupId).name;

    public static int RandomGroupId()
    {
        int left = World.Current.Dice.Range(0, 100);
        foreach (ContrastTestItem group in Groups.Value)
            if ((left -= group.percent) <= 0)
                return group.id;
        return Groups.Value[^1].id;
    }

    /// <summary>A routine. Its first step throws the switches, so that they answer at once; the ads follow when the game has started.</summary>
    public static IEnumerator Init(int testGroupId)
    {
        if (Groups.Value.FirstOrDefault(g => g.id == testGroupId) is not { } group)
        {
            Log.Error($"Unknow constrast test group id:{testGroupId}");
            yield break;
        }
        Metas.Value = group.metas;
        while (!Global.hasStartup)
            yield return null;
        AdManager.AdEnable = Has(Meta.AD);
    }

    // ---- the features by name

    public static bool overwriteCfg => Has(Meta.OVERWRITE_CFG);
    public static bool IsV2 => Has(Meta.OVERWRITE_V2);
    public static bool OpenWind => Has(Meta.OPEN_WIND);
    public static bool IsLimitBullet => Has(Meta.LIMIT_BULLETS);
    public static bool IsOpenVulnerabilityLimit => Has(Meta.OpenVulnerabilityLimit);
    public static bool IsUseLevelItem => Has(Meta.USE_LEVEL_ITEM);
    public static bool IsWeaponLevelUp => Has(Meta.WEAPON_LEVEL_UP);
    public static bool IsLevelFailUpgrade => Has(Meta.LevelFailUpgrade);
    public static bool IsNoStab => Has(Meta.No_Stab);
    public static bool IsOriginalMap => Has(Meta.Original_Map);
    public static bool IsOldBanner => Has(Meta.Old_Banner);
    public static bool IsOpenADInLevel1 => Has(Meta.OpenADInLevel1);
    public static bool IsOpenTask => Has(Meta.OpenTask);
    public static bool IsOpenRanking => Has(Meta.OPEN_RANKING);
    public static bool AddDungeonExpedition => Has(Meta.ADD_DUNGEON_EXPEDITION);
    public static bool AddLottery10 => Has(Meta.LOTTERY_10);
    public static bool AddGameMate => Has(Meta.ADD_GAMEMATE);

    /// <summary>Treasure boxes come with the companions.</summary>
    public static bool openTreasureBox => AddGameMate;

    public static bool weaponAwardIn10_50 => Has(Meta.WEAPON_AWARD_10_50);
    public static bool weaponAwardIn10_100 => Has(Meta.WEAPON_AWARD_10_100);
    public static bool weaponAwardIn10_480 => Has(Meta.WEAPON_AWARD_10_480);

    // No group can switch these on.
    public static bool isHttpGMS => false;
    public static bool insertGatlin => false;
    public static bool fastShooting => false;
    public static bool crossHairShoot => false;
    public static bool persistentBanner => false;
    public static bool autoShoot => false;
    public static bool touchScreenShoot => false;
    public static bool touchBtnShoot => false;
    public static bool hengTouchBtnShoot => false;
    public static bool level20OpenCS => false;
    public static bool level30OpenCS => false;

    /// <summary>Weapons are gathered, not bought.</summary>
    public static readonly PerGame<bool> IsRemoveCurrency = new(false);

    /// <summary>Targets keep the distance they are given.</summary>
    public static readonly PerGame<bool> fixedSistance = new(false);
}
