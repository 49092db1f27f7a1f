/*
 * Posts sign-in and tick events as JSON, wrapped by Evt2Json, to the address from the settings.
 * Failures are only logged, so callers learn nothing of them.
 */
using System.Text.Json;

namespace Windage.Monetisation.Events;

/// <summary>Tells a second server who is playing, if the setting presence.address names one.</summary>
public static class AWSEvent
{
    public static void LogLogin() => Tell("login");
    public static void LogTickEvent() => Tell("tick");

    private static void Tell(string name) => Report(new AWSEventLoginEntity(name, GMS.UID, "cuid", "Windage", "desktop", Global.Version, Utils.timestamp));

    public static void Report(object evt)
    {
        string address = Settings.Text("presence.address");
        if (address.Length == 0)
            return;
        // The server answers "1" for success; any other reply is logged as an error.
        WebRequests.PostJson(address + "/event/", Evt2Json(evt), static reply =>
        {
            if (reply == "1")
                Log.Info("AWSEvent Report success");
            else
                Log.Error($"AWSEvent Report error: {reply}");
        });
    }

    /// <summary>
    /// The @ only escapes the keyword, so a tick becomes {"event":{"name":"tick", ...}}. The value
    /// is written by its runtime type, fields included.
    /// </summary>
    public static string Evt2Json(object evt) => JsonSerializer.Serialize(new { @event = evt });

    /// <summary>The server reads the fields in this order.</summary>
    private sealed record AWSEventLoginEntity(string name, string uid, string uid_field, string app_name, string phone_platform, string version, int created);
}
