namespace Windage.Ui.Results;

/// <summary>The parts above that the results tell what the player does. Each puts itself here; until then nobody reads the reports.</summary>
public sealed class ResultLinks : Singleton<ResultLinks>
{
    public IResultReports Reports { get; set; } = new NoReports();

    /// <summary>Shows what the levels won have earned, weapons and what three keys open, then goes on.</summary>
    public Action<Action> PresentPrizes { get; set; } = static next => next();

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
