using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server.Tests;

public sealed class ValidatorTests : IDisposable
{
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> log = new();
    private readonly int port = FreePort();
    private readonly BattleValidator validator;
    private readonly HttpClient caller = new();

    /// <summary>Requests have no timeout, so connections are closed only by the limits that the tests check.</summary>
    public ValidatorTests() => validator = new BattleValidator(
        new NoMechanics(), IPAddress.Loopback, port, log.Enqueue, Timeout.InfiniteTimeSpan);

    public void Dispose()
    {
        caller.Dispose();
        validator.Dispose();
    }

    [Fact]
    public async Task Stalled_requests_delay_nobody_and_requests_that_are_too_long_are_not_read()
    {
        var stalled = Enumerable.Range(0, Limits.ValidatorCalls * 2).Select(_ => new TcpClient("127.0.0.1", port)).ToList();
        foreach (var line in stalled)
        {
            line.GetStream().Write(
                "POST /validator/getOutcome/ HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 900\r\n\r\nhalf"u8);
        }

        // The validator closes the oldest connections for new ones. When half of them are closed, all have arrived.
        Assert.True(SpinWait.SpinUntil(
            () => stalled.Count(line => line.Client.Poll(0, SelectMode.SelectRead)) >= Limits.ValidatorCalls, Hang.Limit));

        // Invalid requests get an empty answer.
        Assert.Empty(await Ask(10));
        // The server may answer a request that is too long before the client has sent all of it, and then close the connection.
        Assert.Empty(await Ask(Limits.BytesOfValidatorBody + 1).ContinueWith(asked => asked.IsFaulted ? [] : asked.Result));
        Assert.Empty(await Ask(10));
        Assert.Equal(2, log.Count(line => line.StartsWith("A request failed")));
        stalled.ForEach(line => line.Dispose());
    }

    [Fact]
    public async Task Total_size_of_waiting_requests_is_limited_and_the_busiest_address_loses_some()
    {
        const int Room = Limits.BytesWaitingForValidator / Limits.BytesOfValidatorBody, TooMany = 3;
        var url = $"http://127.0.0.1:{FreePort()}/";
        using var gate = new ManualResetEventSlim();
        using var busy = new HttpRequestHandler([url], _ =>
        {
            gate.Wait();
            return [1];
        }, log.Enqueue, Timeout.InfiniteTimeSpan);

        var asked = Enumerable.Range(0, Room + TooMany).Select(_ => Ask(Limits.BytesOfValidatorBody, url)).ToList();
        Assert.True(SpinWait.SpinUntil(() => asked.Count(call => call.IsCompleted) == TooMany, Hang.Limit));
        using var neighbour = new HttpClient(new SocketsHttpHandler { ConnectCallback = ConnectFromElsewhere });
        var other = Ask(Limits.BytesOfValidatorBody, url, neighbour);
        Assert.True(SpinWait.SpinUntil(
            () => other.IsCompleted || asked.Count(call => call.IsCompleted) == TooMany + 1, Hang.Limit));
        gate.Set();
        await Task.WhenAll(asked).ContinueWith(static _ => { });

        Assert.Equal([1], await other);
        Assert.Equal(Room - 1, asked.Count(call => call.IsCompletedSuccessfully && call.Result.Length == 1));
    }

    private static async ValueTask<Stream> ConnectFromElsewhere(SocketsHttpConnectionContext context, CancellationToken end)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Parse("127.0.0.9"), 0));
        await socket.ConnectAsync(context.DnsEndPoint, end);
        return new NetworkStream(socket, true);
    }

    private async Task<byte[]> Ask(int bytes, string? url = null, HttpClient? client = null)
    {
        using var answer = await (client ?? caller).PostAsync(url ?? validator.Url, new ByteArrayContent(new byte[bytes]));
        return await answer.Content.ReadAsByteArrayAsync();
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
