namespace Windage.Battle.Field.Shading;

/// <summary>The best quality class that this computer draws 60 times a second, found by trying: one step after a battle, and remembered.</summary>
public static class LearnedQuality
{
    private const string ClassKey = "quality.class", EasyKey = "quality.easy", NeededKey = "quality.needed";
    private const End_Device Lowest = End_Device.MiddleLowEnd;

    /// <summary>Ten seconds; a shorter battle says little.</summary>
    private const int FewestPictures = 600;

    /// <summary>Of all pictures, in tenths: a few late ones are no reason for either.</summary>
    private const int EasyShare = 9, SlowShare = 1;

    /// <summary>A class that was too much is tried again after so many times more easy battles in a row, so that it never goes to and fro.</summary>
    private const int MorePatience = 8, MostPatience = 64;

    public static End_Device Known => (End_Device)Math.Clamp(Preferences.GetInt(ClassKey), (int)Lowest, (int)End_Device.HighEnd);

    /// <summary>The class for the battle after one that was drawn with this class.</summary>
    public static End_Device After(End_Device now, PictureWork work)
    {
        if (work.Pictures < FewestPictures)
            return now;
        int needed = Preferences.GetInt(NeededKey, 1);
        if (work.SlowOnes * 10 > work.Pictures * SlowShare && now > Lowest)
        {
            Preferences.SetInt(NeededKey, Math.Min(needed * MorePatience, MostPatience));
            return Keep(now - 1);
        }
        int easy = work.EasyOnes * 10 >= work.Pictures * EasyShare ? Preferences.GetInt(EasyKey) + 1 : 0;
        if (easy >= needed && now < End_Device.HighEnd)
            return Keep(now + 1);
        Preferences.SetInt(EasyKey, easy);
        return now;
    }

    private static End_Device Keep(End_Device next)
    {
        Preferences.SetInt(ClassKey, (int)next);
        Preferences.SetInt(EasyKey, 0);
        return next;
    }
}
