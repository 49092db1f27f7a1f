using System.Text;
using System.Text.Json;

namespace Windage.Services.Http;

/// <summary>
/// Sends requests in the background and answers on the main thread. Addresses come from the settings; without one nothing is sent, and
/// nobody is called back.
/// </summary>
public static class WebRequests
{
    /// <summary>Stands for a reply that never came.</summary>
    public const int NoReply = -1;

    /// <summary>How the game names itself to servers.</summary>
    public static readonly string UserAgent = $"Windage/{Global.Version} ({Environment.OSVersion})";

    internal static readonly JsonSerializerOptions Json = new() { IncludeFields = true };
    internal static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Gets the reply's text, or that of the error.</summary>
    public static void Get(string url, Action<string> callback) => Send(HttpMethod.Get, url, null, (_, text) => callback(text));

    /// <summary>Sends a form with the field "data".</summary>
    public static void Post(string url, object data, Action<string> callback) => Send(HttpMethod.Post, url, Form(data), (_, text) => callback(text));

    /// <summary>Posts nothing but the address, as JSON by that program, and tells whether that went well.</summary>
    public static void PostEmpty(string url, string userAgent, Action<bool, string> callback) =>
        Send(HttpMethod.Post, url, new StringContent("", Encoding.UTF8, "application/json"), callback, userAgent);

    /// <summary>Uploads JSON; calls only when that went well.</summary>
    public static void PostJson(string url, string json, Action<string> callback) =>
        Send(HttpMethod.Put, url, new StringContent(json, Encoding.UTF8, "application/json"), (sent, text) =>
        {
            if (sent)
                callback(text);
        });

    /// <summary>For replies { "ecode", "data" }: gets the code, 0 for success, a message and the data.</summary>
    public static void Get<T>(string url, Action<int, string, T?> callback) => Send(HttpMethod.Get, url, null, (sent, text) => OnJsonRespond(sent, text, callback));

    public static void Post<T>(string url, object data, Action<int, string, T?> callback) =>
        Send(HttpMethod.Post, url, Form(data), (sent, text) => OnJsonRespond(sent, text, callback));

    private static FormUrlEncodedContent Form(object data) => new([new("data", JsonSerializer.Serialize(data, Json))]);

    private static void Send(HttpMethod method, string url, HttpContent? content, Action<bool, string> done, string userAgent = "")
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || !address.Scheme.StartsWith("http", StringComparison.Ordinal))
            return;
        MainThreadTask mainThread = MainThreadTask.Instance;
        Task.Run(async () =>
        {
            bool sent = true;
            string text;
            try
            {
                using HttpRequestMessage request = new(method, address) { Content = content };
                if (userAgent.Length > 0)
                    request.Headers.TryAddWithoutValidation("User-Agent", userAgent);
                using HttpResponseMessage reply = await Client.SendAsync(request).ConfigureAwait(false);
                text = await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync().ConfigureAwait(false);
            }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
            {
                (sent, text) = (false, e.Message);
                // What follows the path may be secret.
                Log.Warn($"HttpClient Error: {e.Message} by {address.GetLeftPart(UriPartial.Path)}");
            }
            mainThread.QueueOnMainThread(() => done(sent, text));
        });
    }

    private static void OnJsonRespond<T>(bool sent, string text, Action<int, string, T?> callback)
    {
        if (!sent)
        {
            callback(NoReply, text, default);
            return;
        }
        try
        {
            using JsonDocument reply = JsonDocument.Parse(text);
            int code = reply.RootElement.GetProperty("ecode").GetInt32();
            JsonElement data = reply.RootElement.TryGetProperty("data", out JsonElement found) ? found : default;
            callback(code, code == 0 ? "" : data.ToString(), code == 0 ? data.Deserialize<T>(Json) : default);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            callback(NoReply, $"the reply can't be read: {e.Message}", default);
        }
    }
}
