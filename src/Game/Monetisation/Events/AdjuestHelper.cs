/*
 * Builds attribution reports about levels, stages, ads, money and play time, and hands them to
 * EventRecorder. The public methods name a kind of event and its values; LogAdjustEvent turns
 * these into text, adds the session values and looks up the token. Levels share state between
 * calls: LogLevelStart sets the GUID and start time that LogLevelEnd uses, so it has to come
 * first. Play time is kept in the preferences between runs until enough has gathered.
 */
using System.Globalization;

namespace Windage.Monetisation.Events;

/// <summary>
/// Sent as numbers, here 1 to 3, so a changed order would change what the reports mean.
/// </summary>
public enum LevelResult { success = 1, failure, interruption }

public enum LevelType { main = 1, elite }

/// <summary>
/// Counting goes on from -1, so fail is 0 and star1 to star3 match their number of stars.
/// </summary>
public enum StageResult { quit = -1, fail, star1, star2, star3 }

public enum ADType { interstitialAD, rewardedAD, crossInterstitialAD, corssRewardedAD }

/// <summary>Reports that tell advertisers what the players whom they brought do in the game. Each kind of event is sent under a token from the settings.</summary>
public sealed class AdjuestHelper : Singleton<AdjuestHelper>
{
    private const string To = "attribution", GAME_DURATION_KEY = "PLAYING_DURATION";
    private const float MaxDuration = 60;

    /// <summary>
    /// Values added to every report after they are set.
    /// </summary>
    private readonly Dictionary<string, string> session = [];
    private float lastRecordTime, levelStartTime, sceneStartTime;
    private string levelGUID = "";

    /// <summary>
    /// Stage times count from the latest scene load, not from LogStageStart.
    /// </summary>
    public AdjuestHelper() => World.Current.Scenes.SceneLoaded += (_, _) => sceneStartTime = Time.Now;

    public void LogABTestingGroupId(int groupId)
    {
        // Stored first, so the "open" report already carries the group.
        session["abtesting"] = Text(groupId);
        LogAdjustEvent("open");
    }

    public void LogLevelStart(int levelId)
    {
        // The same GUID goes out with start and end, which ties the two reports together.
        levelGUID = NewObjectId();
        LogAdjustEvent("level_start", ("lv_id", levelId), ("lv_type", (int)LevelType.main), ("lv_guid", levelGUID));
        levelStartTime = Time.Real;
    }

    public void LogLevelEnd(int levelId, LevelResult result)
    {
        // The cast cuts off fractions: 59.9 seconds are sent as 59, whereas stage times and game
        // duration are rounded.
        LogAdjustEvent("level_end", ("lv_id", levelId), ("lv_result", (int)result), ("lv_guid", levelGUID), ("lv_duration", (int)(Time.Real - levelStartTime)));
        levelGUID = "";
    }

    public void LogStageStart(string stageId) => LogAdjustEvent("stage_start", ("id", stageId));

    public void LogStageEnd(string stageId, string nextStageId, StageResult result) =>
        LogAdjustEvent("stage_end", ("id", stageId), ("next_stage_id", nextStageId), ("time", (int)MathF.Round(Time.Now - sceneStartTime)), ("result", (int)result));

    public void LogAD(string placementName, ADType type) => LogAdjustEvent("ad", ("id", placementName), ("type", (int)type));

    public void LogMoneyChange(string moneyId, int offset, string type, int newVal, string stageId) =>
        LogAdjustEvent("money_change", ("id", moneyId), ("value", offset), ("type", type), ("new_value", newVal), ("stage_id", stageId));

    public void LogItemChange(string itemId, string itemName, string type, int offset, int newVal, string stageId) =>
        LogAdjustEvent("item_change", ("id", itemId), ("name", itemName), ("type", type), ("value", offset), ("new_value", newVal), ("stage_id", stageId));

    public void LogPayment(float value, string itemId, string itemName, string orderId, int playerLevel, string lastStageId) =>
        LogAdjustEvent("payment", ("value", value), ("id", itemId), ("name", itemName), ("order_id", orderId), ("g_player_level", playerLevel), ("stage_id", lastStageId));

    public void LogDeeplink(string link) => LogAdjustEvent("deeplink", ("link", link));
    public static void LogFBDeeplink(string deeplinkData) => Instance.LogAdjustEvent("deeplink", ("fb_deeplink", deeplinkData));
    public static void LogGoogleConversion(string conversionData) => Instance.LogAdjustEvent("conversion", ("google_conversion", conversionData));

    /// <summary>By which the attribution knows this install.</summary>
    public static string GetUserId() => GMS.UID;
    public static string GetOrderID() => $"{GMS.UID}_{GetTimeStamp(true)}";

    // ---- how long the game is played

    public void OnAppFocus(bool focus)
    {
        // Gaining focus adds nothing and only starts the clock; losing it adds the time since
        // then, so time in the background is not counted.
        LogGameDuration(focus ? 0 : Time.Real - lastRecordTime);
        lastRecordTime = Time.Real;
    }

    /// <summary>Collects until there is a minute to report.</summary>
    public void LogGameDuration(float duration)
    {
        // With 20 seconds stored, 25 more are kept as 45. With 50 stored, 25 more make 75, which
        // is sent whole, and 0 is stored.
        duration += Preferences.GetFloat(GAME_DURATION_KEY);
        if (duration >= MaxDuration)
        {
            LogDuration(duration);
            duration = 0;
        }
        Preferences.SetFloat(GAME_DURATION_KEY, duration);
    }

    public void LogDuration(float duration) => LogAdjustEvent("game_duration", ("duration", (int)MathF.Round(duration)));

    /// <summary>24 hexadecimal digits: the second, then chance.</summary>
    public static string NewObjectId() => $"{(uint)GetTimeStamp(true):x8}{Random.Shared.Next():x8}{Random.Shared.Next():x8}";

    public static long GetTimeStamp(bool inSeconds)
    {
        TimeSpan since = Time.UtcNow - DateTime.UnixEpoch;
        // Rounds to the nearest unit: 10.6 seconds count as 11.
        return (long)Math.Round(inSeconds ? since.TotalSeconds : since.TotalMilliseconds);
    }

    /// <summary>
    /// The kind picks the token: "ad" reads the setting attribution.ad. Session values follow the
    /// event's own.
    /// </summary>
    private void LogAdjustEvent(string kind, params ReadOnlySpan<(string Key, object Value)> values)
    {
        List<KeyValuePair<string, object>> texts = [];
        foreach (var (key, value) in values)
            texts.Add(new(key, Text(value)));
        foreach (var (key, value) in session)
            texts.Add(new(key, value));
        EventRecorder.Instance.Log(new Report(To, Settings.Text($"attribution.{kind}"), texts));
    }

    /// <summary>
    /// The invariant culture keeps 4.99 as "4.99" on machines that write a decimal comma.
    /// </summary>
    private static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
