namespace Windage.Services.Sound;

/// <summary>What the player has silenced, or what kind of sound one is.</summary>
[Flags]
public enum MuteType : short { None = 0, BG = 1, SoundEff = 2, ALL = 3 }

/// <summary>The bits of <see cref="MuteType"/>.</summary>
public static class MuteTypeCls
{
    /// <summary>All of those to test.</summary>
    public static bool check(this MuteType flags, MuteType totest) => (flags & totest) == totest;
    public static MuteType set(this MuteType flags, MuteType totest) => flags | totest;
    public static MuteType clear(this MuteType flags, MuteType totest) => flags & ~totest;
}
