/*
 * Runs the web helpers and the signed game requests against a small server on this machine. A test
 * sends a request, answers it by hand through Answer or Hear, which block until it arrives, and
 * then steps the world in Wait until the callback has been heard. That order matters, because
 * replies are handed over during World.Step and not when they reach the machine. The later tests
 * check the text of a request, its running number and how that number is stored.
 */
using System.Net;
using System.Text;

namespace Windage.Tests.Services;

public sealed class HttpTests : GameTest
{
    private sealed record Prize(int Gold);
    private sealed record Hunter(string Name);

    [Fact]
    public void RepliesComeBackOnTheMainThreadAndFailuresAsACode()
    {
        using HttpListener server = new();
        string address = $"http://localhost:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        List<string> heard = [];
        int thread = Environment.CurrentManagedThreadId;

        // The last part compares thread numbers, so True in the expected text means that the
        // callback ran on the test's own thread.
        WebRequests.Get(address, (int code, string message, Prize? prize) => heard.Add($"{code} {message} {prize?.Gold} {Environment.CurrentManagedThreadId == thread}"));
        Assert.Equal("GET ", Answer(server, 200, """{"ecode":0,"data":{"Gold":5}}"""));
        Wait(1);
        WebRequests.Post(address, new Prize(7), (int code, string message, Prize? _) => heard.Add($"{code} {message}"));
        // The body is {"Gold":7} in URL encoding under the name data. The reply has code 3, so its
        // data is read as the message and not as a Prize.
        Assert.Equal("POST data=%7B%22Gold%22%3A7%7D", Answer(server, 200, """{"ecode":3,"data":"bad"}"""));
        Wait(2);
        WebRequests.Get(address, (int code, string _, Prize? _) => heard.Add($"{code}"));
        // The body claims code 0, yet the callback gets -1: the HTTP status decides first.
        Answer(server, 404, """{"ecode":0}""");
        Wait(3);
        WebRequests.PostJson(address, "[1]", heard.Add);
        // PostJson reaches the server as a PUT, with its text sent unchanged.
        Assert.Equal("PUT [1]", Answer(server, 200, "OK"));
        Wait(4);
        WebRequests.PostEmpty(address, "Windage/1 (desk)", (sent, text) => heard.Add($"{sent} {text}"));
        Assert.Equal("POST  as Windage/1 (desk) in application/json; charset=utf-8", Answer(server, 200, "{}"));
        Wait(5);
        Assert.Equal(["0  5 True", "3 bad", "-1", "OK", "True {}"], heard);

        WebRequests.Get("", _ => heard.Add("never"));
        // The next line looks for the answer without stepping the world, so a request that can't
        // go out must call back with null before doRequest returns.
        SignedRequestClient.doRequest(new HttpRequest(1, 1, "x"), null, reply => heard.Add(reply ?? "off"));
        Assert.Equal("off", heard[^1]);

        void Wait(int count)
        {
            // Each turn steps the world, since the callbacks run there; the short sleep leaves the
            // network time to work.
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
        // Only a request that names its agent gets this addition, which keeps the expected text of
        // the plain calls short.
        if (context.Request.UserAgent is { Length: > 0 } agent)
            asked += $" as {agent} in {context.Request.ContentType}";
        context.Response.StatusCode = status;
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
        return asked;
    }

    /// <summary>
    /// Port 0 lets the system choose a free one. The number is read while the probe is still open,
    /// and leaving the method closes it so that the server can take the port.
    /// </summary>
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
        // One Prize is already in the request; a second is refused, and the next line shows that
        // the first is still there.
        Assert.Throws<ArgumentException>(() => request.appendPara(new Prize(2)));
        Assert.Equal("{\"Gold\":1}", request.paramToJson());
        Assert.True(request.setParameter("name", "Jürgen & 李"));
        // Letters outside ASCII become %u and four hex digits, a space becomes a plus sign and &
        // becomes %26.
        Assert.Equal("J%u00fcrgen+%26+%u674e", request.Parameters["name"]);
        Assert.False(request.setParameter("none", null));
        Assert.Matches("""^act=5&no=1&v=3&crc=[0-9a-f]{16}&upf=desk&rv=1&cache=0&data=\[\{"Gold":1\}\]$""", text);
        Assert.StartsWith("http://a?act=5&", SignedRequestClient.Address("http://a", text).Url);
        // An address that already has a question mark is continued with & instead.
        Assert.StartsWith("http://a?b&act=5&", SignedRequestClient.Address("http://a?b", text).Url);
        // 1024 characters still travel in the address, with no body; one more leaves the address
        // bare and moves the whole text into the body.
        Assert.Null(SignedRequestClient.Address("http://a", new('x', 1024)).Body);
        string longText = new('x', 1025);
        Assert.Equal(("http://a", longText), SignedRequestClient.Address("http://a", longText));
    }

    [Fact]
    public void ActionsReachAServerCountedAndWhole()
    {
        using HttpListener server = new();
        string address = $"http://localhost:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        SignedRequestClient.BaseUrl = address;
        Assert.False(SignedRequestClient.IsStillInUserCenterMode);
        List<string?> heard = [];

        // Unescaped, the &, # and % would cut or garble a query, so the name has to come back
        // whole.
        Send("Tom & Jerry #1 100%");
        Assert.Equal("no 1: [{\"Name\":\"Tom \\u0026 Jerry #1 100%\"}]", Hear(200, "schön"));
        Wait(1);
        Send("Tom");
        // The failed try isn't heard by the callback; the request is sent once more by itself, and
        // Wait(2) counts only the answer to the second try.
        Hear(500, "");
        // Asked again under the same number.
        Assert.StartsWith("no 2: ", Hear(200, "OK"));
        Wait(2);
        // Too long for an address.
        Send(new string('x', 1100));
        Assert.Equal(1100, Hear(200, "OK").Count(static letter => letter == 'x'));
        Wait(3);
        Assert.Equal(["schön", "OK", "OK"], heard);
        // Three requests were answered, so the next number is 4; the repeated one used up no
        // number of its own.
        Assert.Equal(4, new HttpData_Completeness().getHttpRequestNo(5));

        SignedRequestClient.RevertToUserCenter();
        Send("nobody");
        // No Wait comes before this: without a server the null is delivered at once, as the fourth
        // entry.
        Assert.Null(heard[3]);

        void Send(string name)
        {
            HttpRequest request = new(5, 3, "desk");
            request.appendPara(new Hunter(name));
            SignedRequestClient.doRequest(request, heard.Add);
        }

        string Hear(int status, string reply)
        {
            HttpListenerContext context = server.GetContext();
            using StreamReader body = new(context.Request.InputStream);
            // A short request has its fields in the query and a long one in the body. Joined, the
            // two parse alike, as one of them is empty.
            System.Collections.Specialized.NameValueCollection sent = System.Web.HttpUtility.ParseQueryString(context.Request.Url!.Query + body.ReadToEnd());
            context.Response.StatusCode = status;
            context.Response.Close(Encoding.UTF8.GetBytes(reply), willBlock: true);
            return $"no {sent["no"]}: {sent["data"]}";
        }

        void Wait(int count)
        {
            while (heard.Count < count)
            {
                Thread.Sleep(1);
                World.Step();
            }
        }
    }

    [Fact]
    public void NumbersRunRoundAndAreKept()
    {
        HttpData_Completeness numbers = new();
        Assert.Equal(1, numbers.getHttpRequestNo(7));
        // 9997 steps lead from 1 to 9998, the highest number; the next step wraps to 0 and not to
        // the 1 that a new count starts with.
        for (int i = 1; i < 9998; i++)
            numbers.incHttpRequestNo(7);
        Assert.Equal(9998, numbers.getHttpRequestNo(7));
        numbers.incHttpRequestNo(7);
        Assert.Equal(0, numbers.getHttpRequestNo(7));
        LocalIOManager.getInstance().WriteToLocalFileSystem(numbers, encrypt: true);
        // The file is read back only after a step has given the write its turn.
        World.Step();
        HttpData_Completeness read = new();
        Assert.True(LocalIOManager.getInstance().ReadFromLocalFileSystem(read, decrypt: true));
        Assert.Equal(0, read.getHttpRequestNo(7));

        // Another account begins anew.
        GamePlayFSM.Instance.handleStateChg(new StateParam<GameState>(), GameState.Logout);
        Assert.Equal(1, read.getHttpRequestNo(7));
    }
}
