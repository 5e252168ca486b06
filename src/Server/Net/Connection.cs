using System.Net.Sockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>One TCP connection: cuts frames out of what arrives, and writes frames in the order they were given.</summary>
internal sealed class Connection(Socket socket)
{
    private const int ReadSize = 2048;

    /// <summary>No client of the game sends a larger frame; whoever does is a stranger.</summary>
    private const int LargestFrame = 1 << 20;

    /// <summary>A client that takes nothing for so many frames is gone.</summary>
    private const int MostWaiting = 4096;

    private static readonly TimeSpan longestGoodbye = TimeSpan.FromSeconds(10);

    private readonly Channel<byte[]> outgoing =
        Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    private volatile bool isClosed;

    public bool IsClosed => isClosed;

    /// <summary>Returns when the connection has ended, however it did. The next frame waits until the last is dealt with.</summary>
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
            isClosed = true;
            outgoing.Writer.TryComplete();
            await writing.ConfigureAwait(false);
            socket.Dispose();
        }
    }

    public void Send(byte[] frame)
    {
        if (!outgoing.Writer.TryWrite(frame) && !isClosed)
            Abort();
    }

    /// <summary>Ends the connection once everything has been written, and anyway when the client takes its time.</summary>
    public void Close()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        _ = Task.Delay(longestGoodbye).ContinueWith(_ => Abort(), TaskScheduler.Default);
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
        int unfinished = 0;
        while (!isClosed)
        {
            int count = await socket.ReceiveAsync(buffer, SocketFlags.None, CancellationToken.None).ConfigureAwait(false);
            if (count == 0)
                return;
            parser.AppendBytes(buffer.AsSpan(0, count));
            unfinished += count;
            while (!isClosed && parser.Unpack() is { } message)
            {
                unfinished = 0;
                await receive(message).ConfigureAwait(false);
            }
            if (unfinished > LargestFrame)
                return;
        }
    }

    private async Task Write()
    {
        try
        {
            while (await outgoing.Reader.WaitToReadAsync().ConfigureAwait(false))
            {
                while (outgoing.Reader.TryRead(out byte[]? frame))
                {
                    for (int sent = 0; sent < frame.Length;)
                        sent += await socket.SendAsync(frame.AsMemory(sent), SocketFlags.None, CancellationToken.None).ConfigureAwait(false);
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
