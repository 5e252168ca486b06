using System.Net.Sockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>One TCP connection: cuts frames out of what arrives, and writes frames in the order they were given.</summary>
internal sealed class Connection(
    ClientConnection caller, RequestBudget budget, ByteBudget unfinishedFrames, ByteBudget untakenFrames)
{
    private const int ReadSize = 2048;

    private readonly Socket socket = caller.Socket;
    private readonly Channel<byte[]> outgoing =
        Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private long untaken;
    private int unfinished;
    private int answered;
    private volatile bool isClosed;

    public bool IsClosed => isClosed;

    /// <summary>The client takes what it is sent, so it can have more.</summary>
    public bool HasRoom => Interlocked.Read(ref untaken) <= Limits.BytesUntakenBeforeRequest;

    public ClientConnection Caller => caller;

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
            Hold(0);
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
        var (own, shared) = (budget.Charge(1, bytes), caller.AddressQuota.RequestBudget.Charge(1, bytes));
        return own > shared ? own : shared;
    }

    public void Send(byte[] frame)
    {
        var before = untaken;
        var fits = Count(frame.Length);
        if (before > Limits.BytesUntakenOfConnection || !fits && before > ReadSize)
            Abort();
        if (!outgoing.Writer.TryWrite(frame))
            Count(-frame.Length);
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
            if (!Hold(parser.WaitingBytes))
                return;
            // A connection that always has more to say takes turns with the others.
            if (count == ReadSize)
                await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        }
    }

    /// <summary>Returns whether there is room for a frame that has arrived in part. Small ones always have it.</summary>
    private bool Hold(int bytes)
    {
        var fits = unfinishedFrames.Take(bytes - unfinished);
        unfinished = bytes;
        return bytes <= ReadSize || fits && bytes <= Limits.BytesOfRequest;
    }

    /// <summary>Returns whether there is room for all that clients have not taken yet.</summary>
    private bool Count(int bytes)
    {
        Interlocked.Add(ref untaken, bytes);
        return untakenFrames.Take(bytes);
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
                    Count(-frame.Length);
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
                Count(-frame.Length);
        }
    }
}
