/*
 * Sends events, ad impressions and the sign-up to the server as GET queries, and keeps what failed
 * in Preferences. Each of the two queues is one text with a line per item: PushLine appends at the
 * end and TryPopLine takes the oldest. An item leaves its queue before it is sent and goes to the
 * end when the reply is not OK, so order is not kept. Without an address Ask sends nothing and
 * calls nobody back.
 */
using System.Globalization;

namespace Windage.Monetisation.Events;

// The game's own server, where somebody runs one: the setting analytics.address. Events that don't arrive are kept and sent again.
public sealed partial class GMS
{
    public const int EVT_SIGNUP = 1, EVT_TICK = 2, EVT_FOCUS_GAIN = 3, EVT_FOCUS_LOSE = 4;

    private const string IdKey = "GMS_UID_NEW2", ResendKey = "RESEND_EVTS_KEY", ImpressionsKey = "ADUNIT_IMPS", SignupKey = "SIGNUP_SUCCESS", SourceKey = "ATTRIBUTION";
    /// <summary>
    /// Delays run 5, 10, 20 and so on to 2560, then stay at 3600.
    /// </summary>
    private const float FirstRetry = 5, LongestRetry = 3600;

    private static string Server => Settings.Text("analytics.address");

    /// <summary>Of this install.</summary>
    public static string UID
    {
        get
        {
            if (Preferences.GetText(IdKey).Length == 0)
                Preferences.SetText(IdKey, AdjuestHelper.NewObjectId());
            return Preferences.GetText(IdKey);
        }
    }

    /// <summary>
    /// UID is evaluated before the lookup, so reading this also creates the install's id if there
    /// is none yet.
    /// </summary>
    public static string ADID => Preferences.GetText("GMS_ADID", UID);
    public static int ABTestId => Preferences.GetInt(ContrastTest.CONTRAST_TEST_KEY, -1);

    public static bool SignupSuccess
    {
        get => Preferences.GetInt(SignupKey) > 0;
        private set => Preferences.SetInt(SignupKey, value ? 1 : 0);
    }

    public void LogEvent(int evtCode, string evtData, Action<bool>? callback = null) => LogEvent(Utils.timestamp, evtCode, evtData, callback);
    public void LogEvent(int timestamp, int evtCode, string evtData, Action<bool>? callback) => LogEvent(Make(timestamp, evtCode, evtData), callback);

    public void LogEvent(GMSEvent evt, Action<bool>? callback) => Ask("/gms2" + evt.ToQuery(), reply =>
    {
        if (reply != "OK")
            PushResendEvt(evt);
        callback?.Invoke(reply == "OK");
    });

    /// <summary>The oldest event that did not arrive.</summary>
    public void ResendEvent()
    {
        if (TryPopResendEvt(out GMSEvent? evt))
            LogEvent(evt, null);
    }

    /// <summary>
    /// Line breaks in the data would split the entry in two, so they become spaces. Only time, code
    /// and data are kept; Make adds the rest anew.
    /// </summary>
    public static void PushResendEvt(GMSEvent evt) => PushLine(ResendKey, $"{evt.addtime}&{evt.evt_code}&{evt.evt_data.ReplaceLineEndings(" ")}");

    /// <summary>What can't be read is left out.</summary>
    public static bool TryPopResendEvt([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out GMSEvent? evt)
    {
        evt = null;
        // The limit of three parts leaves any '&' inside the data alone: "60&2&a&b" gives time 60,
        // code 2 and data "a&b". Unreadable lines are already removed when the loop moves on.
        while (evt is null && TryPopLine(ResendKey, out string line))
            if (line.Split('&', 3) is [var time, var code, var data] && Read(time, out int added) && Read(code, out int kind))
                evt = Make(added, kind, data);
        return evt is not null;

        static bool Read(string text, out int number) => int.TryParse(text, CultureInfo.InvariantCulture, out number);
    }

    public void ReportAdImp()
    {
        if (!TryPopLine(ImpressionsKey, out string line))
            return;
        Ask($"/vdadimp?{line}", reply =>
        {
            if (!IsOk(reply))
                PushLine(ImpressionsKey, line);
        });
    }

    /// <summary>Tries again until it is heard, ever more rarely.</summary>
    public void Signup(string adid, string androidIdMd5) => Signup(adid, androidIdMd5, FirstRetry);

    private void Signup(string adid, string deviceDigest, float retry) =>
        Ask($"/signup.php?adid={Uri.EscapeDataString(adid)}&andmd5={deviceDigest}&taid=1&gameid=1", reply =>
        {
            if (!TakeSignup(reply))
                Game.DelayedCall(() => Signup(adid, deviceDigest, Math.Min(retry * 2, LongestRetry)), retry);
        });

    /// <summary>Reads "OK|where the player came from".</summary>
    public static bool TakeSignup(string reply)
    {
        // "OK|x" stores x as the source, a bare "OK" stores UNKNOW. Any other reply clears the
        // success flag but leaves an earlier source as it was.
        string[] parts = reply.Trim().Split('|');
        SignupSuccess = IsOk(parts[0]);
        if (SignupSuccess)
            Preferences.SetText(SourceKey, parts.Length > 1 ? parts[1] : "UNKNOW");
        return SignupSuccess;
    }

    public void RequestDatetime() => Ask("/dt", Utils.SyncTime);

    private static void Ask(string path, Action<string> callback)
    {
        if (Server.Length > 0)
            WebRequests.Get(Server + path, callback);
    }

    private static bool IsOk(string reply) => reply.Trim().Equals("OK", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// A resent event keeps its old time but carries the version and test group of now.
    /// </summary>
    private static GMSEvent Make(int time, int code, string data) => new(UID, ADID, ABTestId, Global.Version, code, data, time);

    private static void PushLine(string key, string line) => Preferences.SetText(key, $"{Preferences.GetText(key)}\n{line}");

    private static bool TryPopLine(string key, out string line)
    {
        // Trim drops the line break that PushLine puts before the first entry. "\na\nb" returns
        // "a" and leaves "b"; an empty text still splits into one empty part, hence false.
        string[] lines = Preferences.GetText(key).Trim().Split('\n', 2);
        line = lines[0];
        Preferences.SetText(key, lines.Length > 1 ? lines[1] : "");
        return line.Length > 0;
    }
}
