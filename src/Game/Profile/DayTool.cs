namespace Windage.Profile;

/// <summary>Offers of gold that a player may take so many times a day.</summary>
public enum DayKey { GetGoldFree, GetGoldAD }

/// <summary>The limits of the daily offers.</summary>
public static class DayTool
{
    /// <summary>Stands for no limit.</summary>
    public const byte Unlimited = 255;

    public static IReadOnlyDictionary<DayKey, byte> dayPlayCountArray { get; } = new Dictionary<DayKey, byte> { [DayKey.GetGoldFree] = 20, [DayKey.GetGoldAD] = 20 };

    /// <summary>Seconds before the next use: the last entry for the first of a day, and so on down; the first for all others.</summary>
    public static IReadOnlyDictionary<DayKey, ushort[]> spaceTimeArray { get; } = new Dictionary<DayKey, ushort[]> { [DayKey.GetGoldFree] = [180], [DayKey.GetGoldAD] = [180] };
}
