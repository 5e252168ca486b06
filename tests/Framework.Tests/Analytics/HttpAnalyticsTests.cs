/*
 * Plays the analytics server with an HttpListener and checks what HttpAnalytics sends to it. Serve
 * takes one request at a time, stepping the stage until it arrives, then checks, answers and
 * decodes it. The client first asks for the time; events wait until that is answered.
 */
using System.IO;
using System.Linq;
using System.Net;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework.Tests;

public sealed class HttpAnalyticsTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly HttpListener listener = new();
    private readonly HttpAnalytics client = new();
    private readonly AnalyticsSerializer codec = new();

    public void Dispose()
    {
        listener.Close();
        stage.Dispose();
    }

    [Fact]
    public void Only_the_local_machine_is_reached_without_encryption() =>
        Assert.Equal("https://example.org:8443/", HttpAnalytics.RootOf("example.org", 8443));

    [Fact]
    public void Events_are_posted_once_the_time_is_known_and_each_names_its_device()
    {
        int port;
        // The peer is opened only to learn a free port, and closed again so that the listener can
        // take it.
        using (var free = new ScriptedPeer())
            port = free.Port;
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        listener.Start();
        var now = TimeUtils.ToEpochTimestamp(NTime.UtcNow);
        client.Track(1, 3, [new EventParam("a", "b")]);

        client.StartAnalytics("127.0.0.1", port);
        Serve<TimestampSyncRequest>("/timestampSync", status: 500);
        // The failed answer must have reached the client before Flush shows that it still has no
        // time.
        stage.Until(() => Platform.WebRequest.Running == 0);
        stage.Step(frames: 2);
        Assert.False(client.Flush());

        client.StartAnalytics("127.0.0.1", port);
        Serve<TimestampSyncRequest>("/timestampSync", answer: new TimestampSyncResponse { diff = 40 });
        var early = Serve<BatchEventRequest>("/trackEvents", source: "client").events.Single();
        // The event carries the time at which it was tracked plus the server's difference of 40,
        // not the time of sending.
        Assert.Equal((now + 40, AnalyticsIdsProvider.GetDeviceGuid(), 1), (early.timestamp, early.deviceGuid, early.platformId));

        client.Track(2, 3, [new EventParam("a", "b")]);
        // With the time known, an event goes out by itself, without Flush and without the
        // Event-Source header of a batch.
        Assert.Equal(2, Serve<Event>("/trackEvent").event_id);
    }

    private T Serve<T>(string path, int status = 200, object? answer = null, string? source = null)
        where T : class
    {
        var coming = listener.GetContextAsync();
        stage.Until(() => coming.IsCompleted, path);
        var context = coming.Result;
        Assert.Equal((path, source), (context.Request.Url!.AbsolutePath, context.Request.Headers["Event-Source"]));
        var body = new MemoryStream();
        context.Request.InputStream.CopyTo(body);
        context.Response.StatusCode = status;
        context.Response.Close(answer == null ? [] : codec.Serialize(answer), willBlock: true);
        return codec.Deserialize<T>(body.ToArray());
    }
}
