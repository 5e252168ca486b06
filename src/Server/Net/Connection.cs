using System.Net.Sockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>One TCP connection: cuts frames out of what arrives, and writes frames in the order they were given.</summary>
internal sealed class Connection
{
    private const int ReadSize = 2048;

    private readonly Socket socket;
    private readonly RequestBudget budget;
    private readonly Channel<byte[]> outgoing =
        Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });

    /// <summary>Requests that have arrived in part, and answers and pushes that the client has not received yet.</summary>
    private readonly SharedByteLimit.Use unfinished, untaken;
    private int answered;
    private volatile bool isClosed;

    public Connection(ClientConnection caller, GameServer server)
    {
        (Caller, socket, budget) = (caller, caller.Socket, new RequestBudget(server.Options));
        unfinished = server.UnfinishedFrames.Register(caller.AddressQuota.Address, Abort);
        untaken = server.UntakenFrames.Register(caller.AddressQuota.Address, Abort);
    }

    public bool IsClosed => isClosed;

    /// <summary>The client takes what it is sent, so it can have more.</summary>
    public bool HasRoom => untaken.Bytes <= Limits.BytesUntakenBeforeRequest;

    public ClientConnection Caller { get; }

    /// <summary>
    /// Returns when the connection has ended, however it did. The next frame waits until the last is dealt with.
    /// </summary>
    public async Task Run(Func<Message, Task> receive)
    {
        var writing = Write();
        try
        {
            await Read(receive).ConfigureAwait(false);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or CodecException)
        {
            // Closed the hard way, by either side, or no client of the game.
        }
        finally
        {
            unfinished.Dispose();
            isClosed = true;
            outgoing.Writer.TryComplete();
            await writing.WaitAsync(Limits.TimeToSayGoodbye).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            socket.Dispose();
        }
    }

    /// <summary>Returns how long the next request has to wait, for this client's sake or that of all at its address.</summary>
    public TimeSpan Charge(Message request)
    {
        var bytes = ProtocolParser.FullHeaderLength + request.Payload!.Length + Interlocked.Exchange(ref answered, 0);
        var (own, shared) = (budget.Charge(1, bytes), Caller.Share.RequestBudget.Charge(1, bytes));
        return own > shared ? own : shared;
    }

    public void Send(byte[] frame)
    {
        if (untaken.Bytes > Limits.BytesUntakenOfConnection)
            Abort();
        untaken.Add(frame.Length);
        if (!outgoing.Writer.TryWrite(frame))
            untaken.Add(-frame.Length);
    }

    /// <summary>The answer to a request counts towards what this client may ask for.</summary>
    public void Answer(byte[] frame)
    {
        answered += frame.Length;
        Send(frame);
    }

    /// <summary>Ends the connection once everything has been written, and anyway when the client takes its time.</summary>
    public void Close()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        _ = Task.Delay(Limits.TimeToSayGoodbye).ContinueWith(_ => Abort(), TaskScheduler.Default);
    }

    /// <summary>Ends it at once, as a broken line does.</summary>
    public void Abort()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        socket.Close(0);
    }

    private async Task Read(Func<Message, Task> receive)
    {
        var buffer = new byte[ReadSize];
        var parser = new ProtocolParser();
        while (!isClosed)
        {
            var count = await socket.ReceiveAsync(buffer, SocketFlags.None, CancellationToken.None).ConfigureAwait(false);
            if (count == 0)
                return;
            parser.AppendBytes(buffer.AsSpan(0, count));
            while (!isClosed && parser.Unpack() is { } message)
            {
                await receive(message).ConfigureAwait(false);
                while (!HasRoom && !isClosed)
                    await Task.Delay(20).ConfigureAwait(false);
            }
            unfinished.Add(parser.WaitingBytes - unfinished.Bytes);
            if (parser.WaitingBytes > (Caller.IsKnown ? Limits.BytesOfRequest : Limits.BytesOfLogin))
                return;
            // A connection that always has more to say takes turns with the others.
            if (count == ReadSize)
                await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        }
    }

    private async Task Write()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                try
                {
                    for (var sent = 0; sent < frame.Length;)
                    {
                        sent += await socket.SendAsync(frame.AsMemory(sent), SocketFlags.None, CancellationToken.None)
                            .ConfigureAwait(false);
                    }
                }
                finally
                {
                    untaken.Add(-frame.Length);
                }
            }
            // Ends the reading too: the client answers by closing its side.
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            isClosed = true;
            outgoing.Writer.TryComplete();
            while (outgoing.Reader.TryRead(out var frame))
                untaken.Add(-frame.Length);
        }
    }
}
