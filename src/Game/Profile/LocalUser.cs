namespace Windage.Profile;

/// <summary>The best medal won on a level, as a <see cref="ShootPhase"/>.</summary>
public sealed record MedalData(int ID, short Medal);

/// <summary>What is muted, how far the player got, and the medals.</summary>
public sealed class LocalUser
{
    public short mute;
    public int level, levelPractice, maxlevelAnimal;

    /// <summary>By level, in the order in which they were first won.</summary>
    public Dictionary<int, MedalData> levelMedal { get; init; } = [];

    public Hand hand => Hand.RightHand;
}

public static class LocalUserCmp
{
    /// <summary>Whether both say the same, so that nothing need be written.</summary>
    public static bool Compare(LocalUser a, LocalUser b) =>
        (a.mute, a.level, a.levelPractice, a.maxlevelAnimal) == (b.mute, b.level, b.levelPractice, b.maxlevelAnimal)
        && a.levelMedal.Values.SequenceEqual(b.levelMedal.Values);

    /// <summary>A copy to compare with later.</summary>
    public static LocalUser CheapCopy(LocalUser a) => new()
    {
        mute = a.mute, level = a.level, levelPractice = a.levelPractice, maxlevelAnimal = a.maxlevelAnimal,
        levelMedal = new Dictionary<int, MedalData>(a.levelMedal),
    };
}
