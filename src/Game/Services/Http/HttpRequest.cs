using System.Text.Json;

namespace Windage.Services.Http;

/// <summary>A request of the signed protocol: an action, its running number, a check token and a block of JSON.</summary>
public sealed class HttpRequest(int act, int version, string platformId, string url = "")
{
    private readonly Dictionary<string, string> parameters = [];
    private string data = "";

    public int Act { get; } = act;

    /// <summary>What was set by name, encoded for an address.</summary>
    public IReadOnlyDictionary<string, string> Parameters => parameters;

    /// <summary>Empty takes the address of the settings.</summary>
    public string Url { get; set; } = url;

    /// <summary>The block of data, once for a request: a second one is an <see cref="ArgumentException"/>.</summary>
    public void appendPara(object parameter)
    {
        string block = $"[{JsonSerializer.Serialize(parameter, WebRequests.Json)}]";
        setParameter("data", block);
        data = block;
    }

    /// <summary>False without a value.</summary>
    public bool setParameter(string key, string? value)
    {
        if (value is not null)
            parameters.Add(key, HttpUtil.UrlEncodeUnicode(value));
        return value is not null;
    }

    /// <summary>The block of data without its brackets.</summary>
    public string paramToJson() => data.Length > 0 ? data[1..^1] : "";

    /// <summary>As it is sent.</summary>
    public string toJson(HttpData_Completeness? numbers = null)
    {
        int no = numbers?.getHttpRequestNo(Act) ?? 1;
        return $"act={Act}&no={no}&v={version}&crc={Token(no)}&upf={platformId}&rv=1&cache=0&data={data}";
    }

    // The server knows the secret too, and so can tell that nobody changed the request on its way.
    private string Token(int no) => Utils.Md5($"{Act}{version}{data}{no}{platformId}{Settings.Text("http.secret")}")[..16];
}
