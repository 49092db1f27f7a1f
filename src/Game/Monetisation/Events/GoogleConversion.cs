using System.Globalization;
using System.Text.Json;

namespace Windage.Monetisation.Events;

/// <summary>Tells an advertising network, once, that the game was opened for the first time; off while the settings name no address.</summary>
public static class GoogleConversion
{
    /// <summary>1 once an answer without errors has come.</summary>
    public const string DoneKey = "GOOGLE_CONVERSION";

    private const string ConversionUrl = "/pagead/conversion/app/1.0", CrossNetworkUrl = ConversionUrl + "/cross_network";

    public static void Check()
    {
        string host = Settings.Text("conversion.address");
        if (host.Length == 0)
            return;
        string query = Query(Time.UtcNow);
        WebRequests.Post($"{host}{ConversionUrl}?{query}", "", reply =>
        {
            if (Read(reply) is not { } attributed)
                return;
            Preferences.SetInt(DoneKey, 1);
            if (!attributed)
                return;
            WebRequests.Post($"{host}{CrossNetworkUrl}?{query}", "", static _ => { });
            AdjuestHelper.LogGoogleConversion(reply);
        });
    }

    /// <summary>Nobody is told from one another: a desktop has no advertising id.</summary>
    public static string Query(DateTime now) => string.Create(CultureInfo.InvariantCulture,
        $"dev_token={Settings.Text("conversion.token")}&link_id={Settings.Text("conversion.link")}&app_event_type=first_open&rdid=&id_type=idfa&lat=1" +
        $"&app_version={Global.Version}&os_version={Environment.OSVersion.Version}&sdk_version={Global.Version}&timestamp={(now - DateTime.UnixEpoch).TotalSeconds:F6}");

    /// <summary>Whether an advert brought the player; none when the reply can't be used and the next start is to ask again.</summary>
    public static bool? Read(string reply)
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(reply);
            if (!json.RootElement.TryGetProperty("errors", out JsonElement errors) || errors.ValueKind != JsonValueKind.Array || errors.GetArrayLength() == 0)
                return json.RootElement.TryGetProperty("attributed", out JsonElement attributed) && attributed.ValueKind == JsonValueKind.True;
            Log.Warn($"Google Conversion Respond Error: {string.Join(',', errors.EnumerateArray())}");
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.Warn($"GoogleConversion Request Conversion Error: {e.Message}");
        }
        return null;
    }
}
