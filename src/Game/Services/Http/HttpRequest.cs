using System.Text.Json;

namespace Windage.Services.Http;

/// <summary>A request of the signed protocol: an action, its running number, a check token and a block of JSON.</summary>
public sealed class HttpRequest(int act, int version, string platformId, string url = "")
{
    private string data = "";

    public int Act { get; } = act;

    /// <summary>Empty takes the address of the settings.</summary>
    public string Url { get; set; } = url;

    public void appendPara(object parameter) => data = $"[{JsonSerializer.Serialize(parameter, WebRequests.Json)}]";

    /// <summary>As it is sent.</summary>
    public string toJson(HttpData_Completeness? numbers = null)
    {
        int no = numbers?.getHttpRequestNo(Act) ?? 1;
        return $"act={Act}&no={no}&v={version}&crc={Token(no)}&upf={platformId}&rv=1&cache=0&data={data}";
    }

    // The server knows the secret too, and so can tell that nobody changed the request on its way.
    private string Token(int no) => Utils.Md5($"{Act}{version}{data}{no}{platformId}{Settings.Text("http.secret")}")[..16];
}
