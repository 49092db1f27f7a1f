namespace Windage.Battle.Flow;

/// <summary>What went wrong in a battle, so that a lost one says what would have helped.</summary>
public sealed class Mistakes
{
    /// <summary>Also told with the first wind.</summary>
    public const int WindText = 50011;

    private const int Unsteady = 50010, Wounded = 50012, Rim = 50013, Late = 50014, ReasonText = 50020;

    private int missed, missedInWind, wounded;

    /// <summary>The shot has hit nobody.</summary>
    public void Miss()
    {
        missed++;
        if (WindManager.Instance.realWindWithBuff != default)
            missedInWind++;
    }

    /// <summary>The shot has left its animal alive.</summary>
    public void Wound() => wounded++;

    /// <summary>Against the reason for which the battle ended at once, or else against what has cost the most bullets.</summary>
    public string Advice(FailReason reason) => Texts.GetLanguage(
        reason != FailReason.None ? ReasonText + (int)reason
        : wounded > missed ? Wounded
        : missed == 0 ? GlobalDataSource.Instance.gameType == GameType.Animal ? Late : Rim
        : missedInWind * 2 >= missed ? WindText
        : Unsteady);
}
