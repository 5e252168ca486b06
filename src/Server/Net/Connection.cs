using System.Net.Sockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>One TCP connection: cuts frames out of what arrives, and writes frames in the order they were given.</summary>
internal sealed class Connection(Socket socket, ByteBudget unfinishedFrames)
{
    private const int ReadSize = 2048;

    /// <summary>No client of the game sends a larger frame; whoever does is a stranger.</summary>
    private const int LargestFrame = 256 << 10;

    /// <summary>With so much unwritten, no further request is read: who doesn't take answers gets no more.</summary>
    private const int Congested = 64 << 10;

    /// <summary>Pushes come unasked. A client that leaves so much of them untaken is gone.</summary>
    private const int MostUnwritten = 1 << 20;

    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(10);

    private readonly Channel<byte[]> outgoing =
        Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private long unwritten;
    private int unfinished;
    private volatile bool isClosed;

    public bool IsClosed => isClosed;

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
            await writing.WaitAsync(LongestGoodbye).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            socket.Dispose();
        }
    }

    public void Send(byte[] frame)
    {
        if (Interlocked.Add(ref unwritten, frame.Length) - frame.Length > MostUnwritten)
            Abort();
        else
            outgoing.Writer.TryWrite(frame);
    }

    /// <summary>Ends the connection once everything has been written, and anyway when the client takes its time.</summary>
    public void Close()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        _ = Task.Delay(LongestGoodbye).ContinueWith(_ => Abort(), TaskScheduler.Default);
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
                while (Interlocked.Read(ref unwritten) > Congested && !isClosed)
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
        return bytes <= ReadSize || fits && bytes <= LargestFrame;
    }

    private async Task Write()
    {
        try
        {
            while (await outgoing.Reader.WaitToReadAsync().ConfigureAwait(false))
            {
                while (outgoing.Reader.TryRead(out var frame))
                {
                    for (var sent = 0; sent < frame.Length;)
                    {
                        sent += await socket.SendAsync(frame.AsMemory(sent), SocketFlags.None, CancellationToken.None)
                            .ConfigureAwait(false);
                    }
                    Interlocked.Add(ref unwritten, -frame.Length);
                }
            }
            // Ends the reading too: the client answers by closing its side.
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            isClosed = true;
        }
    }
}
