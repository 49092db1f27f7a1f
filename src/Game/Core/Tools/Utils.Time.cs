using System.Globalization;

namespace Windage.Core.Tools;

public static partial class Utils
{
    private static readonly PerGame<TimeSpan> ServerAhead = new(TimeSpan.Zero);

    private static TimeSpan SinceEpoch => Time.UtcNow - DateTime.UnixEpoch;

    /// <summary>Unix seconds, corrected by the server's clock once one has answered.</summary>
    public static int timestamp => (int)(SinceEpoch + ServerAhead).TotalSeconds;

    /// <summary>Whole days since 1970 of the same clock; they change at midnight UTC.</summary>
    public static int timestampDay => (int)(SinceEpoch + ServerAhead).TotalDays;

    public static int mTimestamp(DateTime time) => (int)(time.ToUniversalTime() - DateTime.UnixEpoch + ServerAhead).TotalSeconds;

    /// <summary>Unix seconds of this device.</summary>
    public static int GetCurrentTimeUnix() => (int)SinceEpoch.TotalSeconds;

    public static DateTime GetUnixDateTime(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds).ToLocalTime();

    /// <summary>Seconds to the next local midnight, 1 to 86400.</summary>
    public static int GetRemainingTimeOfTheDay()
    {
        DateTime now = Time.UtcNow.ToLocalTime();
        return Math.Max((int)(now.Date.AddDays(1) - now).TotalSeconds, 1);
    }

    /// <summary>Takes over the server's clock when this device is 5 seconds or more off.</summary>
    public static void SyncTime(string serverTime)
    {
        if (!DateTime.TryParse(serverTime, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out DateTime server))
        {
            Log.Error($"Cant parse serverTimeISO8601: {serverTime}");
            return;
        }
        TimeSpan ahead = server - Time.UtcNow;
        if (ahead.Duration() >= TimeSpan.FromSeconds(5))
            ServerAhead.Value = ahead;
    }

    /// <summary>"01:01:05", or "01:01" for hours without seconds; empty below one second.</summary>
    public static string ParseTimeSeconds(int t, bool hasSecond) =>
        t < 1 ? "" : t >= 3600 && !hasSecond ? $"{t / 3600:D2}:{t / 60 % 60:D2}" : TimeFormat(t);

    /// <summary>"01:01:05"</summary>
    public static string TimeFormat(int seconds) => $"{seconds / 3600:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}";

    /// <summary>At least two digits.</summary>
    public static string TimeSupply0(int n) => n > 9 ? n.ToString(CultureInfo.InvariantCulture) : $"0{n}";
}
