namespace Windage.Ui.Results;

/// <summary>The parts above that the results tell what the player does. Each puts itself here; until then nobody reads the reports.</summary>
public sealed class ResultLinks : Singleton<ResultLinks>
{
    public IResultReports Reports { get; set; } = new NoReports();

    /// <summary>Shows the weapons that the levels won have earned and that the player hasn't yet, then goes on.</summary>
    public Action<Action> PresentWeapons { get; set; } = static next => next();

    private sealed class NoReports : IResultReports;
}

public interface IResultReports
{
    void LogLevelEnd(int level, bool success) { }

    /// <summary>An advert was watched for a larger reward.</summary>
    void LogTripled() { }

    /// <summary>An advert comes between this level and the next.</summary>
    void LogInterstitialAd() { }
}
