using System.Collections;
using System.Text.Json;

namespace Windage.Monetisation.Events;

/// <summary>Passes the game's events on to those who read them, and finds out the player's country.</summary>
public sealed partial class GMS : PersistentSingleton<GMS>
{
    private const string CountryKey = "GMS_GEO", StartsKey = "APP_STARTUP_COUNT", FirstService = "geo.first", FirstField = "countryCode";
    private const float GeoInterval = 30;

    public INetWorkEvent[] netWorkEventArray { get; private set; } = [];
    public bool hasInit { get; private set; }

    /// <summary>A country has answered in this run.</summary>
    public bool GeoUpdated { get; private set; }

    /// <summary>As found in this run; empty until then.</summary>
    public string mCountry { get; private set; } = "";

    public static int AppStartupCount => Preferences.GetInt(StartsKey);

    /// <summary>The game makes no difference for players in China.</summary>
    public static bool IsChinese => false;

    /// <summary>The country's two letters as last found.</summary>
    public static string Geo => Preferences.GetText(CountryKey, PlayerLanguage.Current.Value == SystemLanguage.ChineseSimplified ? "CN" : "??");

    public void Init()
    {
        StartRoutine(LookForCountry());
        hasInit = true;
        netWorkEventArray = [new TalkingDataEvent(), new FaceBookEvent()];
        foreach (INetWorkEvent reader in netWorkEventArray)
            reader.Init();
    }

    protected override void OnStart() => Preferences.SetInt(StartsKey, AppStartupCount + 1);

    private IEnumerator LookForCountry()
    {
        while (!GeoUpdated)
        {
            RequestGeo();
            yield return Wait.Seconds(GeoInterval);
        }
    }

    /// <summary>Asks one service after the other, those that have an address in the settings; https only.</summary>
    private void RequestGeo() =>
        Ask(FirstService, FirstField, UpdateGeo, () => Ask("geo.second", "country", UpdateGeo, () => Ask("geo.own", null, UpdateGeo, static () => { })));

    /// <summary>Asks only the first service, and calls only when it knows the country.</summary>
    public static void GetCurCountry(Action<string>? callback) => Ask(FirstService, FirstField, country =>
    {
        if (IsCountry(country))
            callback?.Invoke(country);
        return true;
    }, static () => { });

    private static void Ask(string service, string? field, Func<string, bool> take, Action otherwise)
    {
        string address = Settings.Text(service);
        if (!address.StartsWith("https:", StringComparison.OrdinalIgnoreCase))
            otherwise();
        else
            WebRequests.Get(address, reply =>
            {
                Log.Info($"{service}: {reply}");
                if (!take(CountryIn(reply, field)))
                    otherwise();
            });
    }

    /// <summary>Refuses whatever is not a country, such as the text of an error.</summary>
    public bool UpdateGeo(string country)
    {
        if (!IsCountry(country))
            return false;
        Log.Info($"Geo OK: {country}");
        Preferences.SetText(CountryKey, mCountry = country);
        return GeoUpdated = true;
    }

    private static bool IsCountry(string text) => text is [>= 'A' and <= 'Z', >= 'A' and <= 'Z'];

    /// <summary>Empty when the service says that it failed: the first of them names some country all the same.</summary>
    public static string CountryIn(string reply, string? field) =>
        field is null ? reply.Trim() : field == FirstField && FieldOf(reply, "status") != "success" ? "" : FieldOf(reply, field);

    private static string FieldOf(string reply, string field)
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(reply);
            return json.RootElement.TryGetProperty(field, out JsonElement value) ? value.ToString() : "";
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return "";
        }
    }
}
