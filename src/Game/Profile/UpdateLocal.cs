namespace Windage.Profile;

/// <summary>What an update brings along.</summary>
[Flags]
public enum UpdateLocal { none = 0, update_cfg = 1, update_assetbundle = 2 }

public static class UpdateLocalExtend
{
    /// <summary>All of it: nothing is always contained.</summary>
    public static bool contain(this UpdateLocal flag, UpdateLocal test) => (flag & test) == test;
}
