using System.Text;

namespace Windage.Services.Http;

/// <summary>Sends signed requests, each tried twice. Off while the settings name no address (http.address).</summary>
public static class SignedRequestClient
{
    private const int RETRY_TIMES = 2, MAX_URL_LENGTH = 1024;

    public static string BaseUrl => Settings.Text("http.address");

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
    public static (string Url, string? Body) Address(string host, string text) =>
        text.Length <= MAX_URL_LENGTH ? ($"{host}{(host.Contains('?') ? '&' : '?')}{text}", null) : (host, text);

    private static async Task<string?> Try(string url, string? body)
    {
        try
        {
            using StringContent content = new(body ?? "", Encoding.UTF8, "application/x-www-form-urlencoded");
            using HttpResponseMessage reply = await WebRequests.Client.PostAsync(url, content).ConfigureAwait(false);
            return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync().ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or UriFormatException or InvalidOperationException)
        {
            Log.Warn($"no reply from {url.Split('?')[0]}: {e.Message}");
            return null;
        }
    }
}
