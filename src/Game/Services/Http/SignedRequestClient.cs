using System.Text;

namespace Windage.Services.Http;

/// <summary>Sends signed requests, each tried twice. Off while the settings name no address (http.address, http.user_center).</summary>
public static class SignedRequestClient
{
    private const int RETRY_TIMES = 2, MAX_URL_LENGTH = 1024;

    private static readonly PerGame<string> baseUrl = new(static () => Settings.Text("http.address"));

    /// <summary>Where requests without an address of their own go: the user centre, until it or the settings name another.</summary>
    public static string BaseUrl
    {
        get => baseUrl.Value.Length > 0 ? baseUrl.Value : UserCenter;
        set => baseUrl.Value = value;
    }

    public static bool IsStillInUserCenterMode => BaseUrl == UserCenter;

    private static string UserCenter => Settings.Text("http.user_center");

    public static void RevertToUserCenter() => BaseUrl = UserCenter;

    /// <summary>The same with the player's own running numbers: an action that was answered counts on.</summary>
    public static void doRequest(HttpRequest request, Action<string?> done)
    {
        HttpData_Completeness numbers = HttpData_Completeness.Instance;
        doRequest(request, numbers, reply =>
        {
            if (reply is not null)
            {
                numbers.incHttpRequestNo(request.Act);
                numbers.save();
            }
            done(reply);
        });
    }

    /// <summary>Calls on the main thread with the reply, or with none.</summary>
    public static void doRequest(HttpRequest request, HttpData_Completeness? numbers, Action<string?> done)
    {
        string host = request.Url.Length > 0 ? request.Url : BaseUrl, text = request.toJson(numbers);
        if (host.Length == 0)
        {
            done(null);
            return;
        }
        var (url, body) = Address(host, text);
        MainThreadTask mainThread = MainThreadTask.Instance;
        Task.Run(async () =>
        {
            string? reply = null;
            for (int i = 0; i < RETRY_TIMES && reply is null; i++)
            {
                if (i > 0)
                    await Task.Delay(500).ConfigureAwait(false);
                reply = await Try(url, body).ConfigureAwait(false);
            }
            mainThread.QueueOnMainThread(() => done(reply));
        });
    }

    /// <summary>Short requests stand in the address, long ones in the body.</summary>
    public static (string Url, string? Body) Address(string host, string text)
    {
        // A name with an "&" in it must not end the block of data.
        string sent = text.Split("&data=", 2) is [var head, var data] ? $"{head}&data={Uri.EscapeDataString(data)}" : text;
        return text.Length <= MAX_URL_LENGTH ? ($"{host}{(host.Contains('?') ? '&' : '?')}{sent}", null) : (host, sent);
    }

    private static async Task<string?> Try(string url, string? body)
    {
        try
        {
            using HttpRequestMessage request = new(HttpMethod.Post, url) { Content = new StringContent(body ?? "", Encoding.UTF8, "application/x-www-form-urlencoded") };
            request.Headers.TryAddWithoutValidation("User-Agent", WebRequests.UserAgent);
            using HttpResponseMessage reply = await WebRequests.Client.SendAsync(request).ConfigureAwait(false);
            return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync().ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or UriFormatException or InvalidOperationException)
        {
            Log.Warn($"no reply from {url.Split('?')[0]}: {e.Message}");
            return null;
        }
    }
}
