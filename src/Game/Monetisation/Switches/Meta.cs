namespace Windage.Monetisation.Switches;

/// <summary>The features that can be switched, by the number under which a test group lists them.</summary>
public enum Meta
{
    AD = 1, OVERWRITE_CFG = 3, CS_WEAPON_AWARD_10_90 = 4, LIMIT_BULLETS = 5, OPEN_WIND = 6, ADD_GAMEMATE = 7, OPEN_TREASURE_BOX = 8,
    ADD_DUNGEON_EXPEDITION = 9, WEAPON_AWARD_10_50 = 10, WEAPON_AWARD_10_100 = 12, LOTTERY_10 = 13, OPEN_RANKING = 14, No_Stab = 15,
    Original_Map = 16, Old_Banner = 17, WEAPON_LEVEL_UP = 18, WEAPON_AWARD_10_480 = 19, USE_LEVEL_ITEM = 20, OVERWRITE_V2 = 21,
    ScreenWorldJoystick = 22, OpenVulnerabilityLimit = 23, OpenADInLevel1 = 24, OpenTask = 25, LevelFailUpgrade = 26,
}
