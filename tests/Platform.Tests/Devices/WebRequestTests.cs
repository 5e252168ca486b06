using System.IO;
using System.Net;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Platform.Tests;

public sealed class WebRequestTests : IDisposable
{
    private readonly HttpListener server;
    private readonly string address;

    public WebRequestTests()
    {
        for (var port = 49300; ; port++)
        {
            address = $"http://127.0.0.1:{port}/";
            // A listener cannot be started again after its port was in use.
            server = new HttpListener();
            server.Prefixes.Add(address);
            try
            {
                server.Start();
                break;
            }
            catch (HttpListenerException) when (port < 49400)
            {
            }
        }
        Task.Run(Serve);
    }

    public void Dispose() => server.Close();

    private async Task Serve()
    {
        while (server.IsListening)
        {
            var call = await server.GetContextAsync();
            if (call.Request.Url!.AbsolutePath == "/silent")
                continue;
            using var reader = new StreamReader(call.Request.InputStream);
            var answer =
                $"{call.Request.HttpMethod} {call.Request.ContentType} {call.Request.Headers["X-Key"]} "
                + $"{await reader.ReadToEndAsync()}";
            call.Response.StatusCode = int.TryParse(call.Request.Url.AbsolutePath[1..], out var status) ? status : 200;
            call.Response.Headers["X-Answer"] = "yes";
            call.Response.Close(Encoding.UTF8.GetBytes(answer), false);
        }
    }

    private static WebRequest Wait(WebRequest request)
    {
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, Hang.Limit));
        return request;
    }

    [Fact]
    public void GET_and_POST_requests_send_headers_and_receive_answers()
    {
        var headers = new Dictionary<string, string> { ["X-Key"] = "k", ["Content-Type"] = "text/x" };
        var got = Wait(WebRequest.Get(address, headers));
        Assert.Equal((200, null, "GET  k "), (got.Status, got.Error, got.Text));
        Assert.Equal("yes", got.Headers["x-answer"]);
        Assert.Equal("POST text/x k ü", Wait(WebRequest.Post(address, Encoding.UTF8.GetBytes("ü"), headers)).Text);
        var form = new Dictionary<string, string> { ["a b"] = "1&2" };
        Assert.Equal("POST application/x-www-form-urlencoded  a+b=1%262", Wait(WebRequest.Post(address, form)).Text);
    }

    [Fact]
    public void Failed_requests_report_the_reason()
    {
        var missing = Wait(WebRequest.Get(address + "404"));
        Assert.Equal((404, "404 Not Found"), (missing.Status, missing.Error));
        Assert.StartsWith("GET", missing.Text);
        Assert.NotNull(Wait(WebRequest.Get("no address")).Error);
        Assert.NotNull(Wait(WebRequest.Get("file:///etc/passwd")).Error);
        Assert.NotNull(Wait(WebRequest.Get("http://127.0.0.1:1/")).Error);
        var aborted = WebRequest.Get(address + "silent");
        aborted.Abort();
        Assert.Equal("Aborted.", Wait(aborted).Error);
    }
}
