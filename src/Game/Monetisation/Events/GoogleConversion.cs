using System.Globalization;
using System.Text.Json;

namespace Windage.Monetisation.Events;

/// <summary>Tells an advertising network, once, that the game was opened for the first time; off while the settings name no address.</summary>
public static class GoogleConversion
{
    /// <summary>1 once an answer without errors has come.</summary>
    public const string DoneKey = "GOOGLE_CONVERSION";

    private const string CONVERSION_URL = "/pagead/conversion/app/1.0", CROSSNETWORK_URL = CONVERSION_URL + "/cross_network";

    /// <summary>
    /// Answers with the id by which the network knows the player, whether he lets himself be followed, and what went wrong. A desktop gives no
    /// such ids: none.
    /// </summary>
    public static readonly PerGame<Action<Action<string, bool, string>>?> RequestAdvertisingId = new(static () => null);

    private static string Host => Settings.Text("conversion.address");

    /// <param name="callback">Told whether an advert brought the player, and the answer itself; not called when the next start is to ask again.</param>
    public static void Check(Action<bool, string> callback)
    {
        if (Host.Length == 0)
            return;
        Log.Info("GoogleConversion check");
        if (RequestAdvertisingId.Value is not { } ask)
        {
            Log.Error($"This platform {Environment.OSVersion.Platform} not support adid or idfa");
            return;
        }
        ask((id, isTracked, error) =>
        {
            if (error.Length > 0)
                Log.Error($"GoogleConversion check request adid error: {error}");
            else
                VerifyGoogleConversion(Query(id, isTracked, Time.UtcNow), callback);
        });
    }

    private static void VerifyGoogleConversion(string query, Action<bool, string> callback)
    {
        Log.Info($"GoogleConversion send {Host}{CONVERSION_URL}");
        WebRequests.PostEmpty($"{Host}{CONVERSION_URL}?{query}", WebRequests.UserAgent, (sent, reply) =>
        {
            if (!sent)
                Log.Error($"GoogleConversion Request Conversion Error: {reply}");
            if (!sent || Read(reply) is not { } attributed)
                return;
            if (attributed)
                SendCrossnetwork(query);
            callback(attributed, reply);
        });
    }

    private static void SendCrossnetwork(string query) =>
        WebRequests.PostEmpty($"{Host}{CROSSNETWORK_URL}?{query}", WebRequests.UserAgent, static (_, answer) => Log.Info($"Crossnetwork {answer}"));

    public static string Query(string advertisingId, bool isTracked, DateTime now) => string.Create(CultureInfo.InvariantCulture,
        $"dev_token={Settings.Text("conversion.token")}&link_id={Settings.Text("conversion.link")}&app_event_type=first_open&rdid={advertisingId}&id_type=idfa" +
        $"&lat={(isTracked ? 0 : 1)}&app_version={Global.Version}&os_version={Environment.OSVersion.Version}&sdk_version={Global.Version}" +
        $"&timestamp={(now - DateTime.UnixEpoch).TotalSeconds:F6}");

    /// <summary>Whether an advert brought the player; none when the reply can't be used and the next start is to ask again.</summary>
    public static bool? Read(string reply)
    {
        try
        {
            GoogleConversionData? answer = JsonSerializer.Deserialize<GoogleConversionData>(reply);
            Log.Info($"GoogleConversion OnRespond: {reply}");
            if (answer?.errors is not { Length: > 0 } errors)
                return answer?.attributed;
            Log.Error($"Google Conversion Respond Error: {string.Join(',', errors)}");
        }
        catch (JsonException)
        {
            Log.Error($"GoogleConversion Request Conversion Error: {reply}");
        }
        return null;
    }

    private sealed record GoogleConversionData(string[]? errors, bool attributed);
}
