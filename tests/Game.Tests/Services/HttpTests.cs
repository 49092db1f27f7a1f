using System.Net;
using System.Text;

namespace Windage.Tests.Services;

public sealed class HttpTests : GameTest
{
    private sealed record Prize(int Gold);

    [Fact]
    public void RepliesComeBackOnTheMainThreadAndFailuresAsACode()
    {
        using HttpListener server = new();
        string address = $"http://localhost:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        List<string> heard = [];
        int thread = Environment.CurrentManagedThreadId;

        WebRequests.Get(address, (int code, string message, Prize? prize) => heard.Add($"{code} {message} {prize?.Gold} {Environment.CurrentManagedThreadId == thread}"));
        Assert.Equal("GET ", Answer(server, 200, """{"ecode":0,"data":{"Gold":5}}"""));
        Wait(1);
        WebRequests.Post(address, new Prize(7), (int code, string message, Prize? _) => heard.Add($"{code} {message}"));
        Assert.Equal("POST data=%7B%22Gold%22%3A7%7D", Answer(server, 200, """{"ecode":3,"data":"bad"}"""));
        Wait(2);
        WebRequests.Get(address, (int code, string _, Prize? _) => heard.Add($"{code}"));
        Answer(server, 404, """{"ecode":0}""");
        Wait(3);
        WebRequests.PostJson(address, "[1]", heard.Add);
        Assert.Equal("PUT [1]", Answer(server, 200, "OK"));
        Wait(4);
        WebRequests.PostEmpty(address, "Windage/1 (desk)", (sent, text) => heard.Add($"{sent} {text}"));
        Assert.Equal("POST  as Windage/1 (desk) in application/json; charset=utf-8", Answer(server, 200, "{}"));
        Wait(5);
        Assert.Equal(["0  5 True", "3 bad", "-1", "OK", "True {}"], heard);

        WebRequests.Get("", _ => heard.Add("never"));
        SignedRequestClient.doRequest(new HttpRequest(1, 1, "x"), null, reply => heard.Add(reply ?? "off"));
        Assert.Equal("off", heard[^1]);

        void Wait(int count)
        {
            while (heard.Count < count)
            {
                Thread.Sleep(1);
                World.Step();
            }
        }
    }

    private static string Answer(HttpListener server, int status, string text)
    {
        HttpListenerContext context = server.GetContext();
        using StreamReader body = new(context.Request.InputStream);
        string asked = $"{context.Request.HttpMethod} {body.ReadToEnd()}";
        if (context.Request.UserAgent is { Length: > 0 } agent)
            asked += $" as {agent} in {context.Request.ContentType}";
        context.Response.StatusCode = status;
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
        return asked;
    }

    private static int FreePort()
    {
        using System.Net.Sockets.TcpListener probe = new(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    [Fact]
    public void ASignedRequestCarriesItsNumberAndItsToken()
    {
        HttpRequest request = new(5, 3, "desk");
        request.appendPara(new Prize(1));
        string text = request.toJson();
        Assert.Matches("""^act=5&no=1&v=3&crc=[0-9a-f]{16}&upf=desk&rv=1&cache=0&data=\[\{"Gold":1\}\]$""", text);
        Assert.Equal(($"http://a?{text}", null), SignedRequestClient.Address("http://a", text));
        Assert.Equal(($"http://a?b&{text}", null), SignedRequestClient.Address("http://a?b", text));
        string longText = new('x', 1025);
        Assert.Equal(("http://a", longText), SignedRequestClient.Address("http://a", longText));
    }

    [Fact]
    public void NumbersRunRoundAndAreKept()
    {
        HttpData_Completeness numbers = new();
        Assert.Equal(1, numbers.getHttpRequestNo(7));
        for (int i = 1; i < 9998; i++)
            numbers.incHttpRequestNo(7);
        Assert.Equal(9998, numbers.getHttpRequestNo(7));
        numbers.incHttpRequestNo(7);
        Assert.Equal(0, numbers.getHttpRequestNo(7));
        LocalIOManager.getInstance().WriteToLocalFileSystem(numbers, encrypt: true);
        World.Step();
        HttpData_Completeness read = new();
        Assert.True(LocalIOManager.getInstance().ReadFromLocalFileSystem(read, decrypt: true));
        Assert.Equal(0, read.getHttpRequestNo(7));
    }
}
