using System.Net.Sockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A TCP connection. It splits the received data into frames, and sends frames in their order.</summary>
internal sealed class Connection
{
    private const int ReadSize = 2048;

    private readonly Socket socket;
    private readonly RequestBudget budget;
    private readonly Channel<byte[]> outgoing =
        Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });

    /// <summary>The memory for incomplete requests, and for data that the client has not received yet.</summary>
    private readonly SharedByteLimit.Use unfinished, undelivered;
    private int answered;
    private volatile bool isClosed;

    public Connection(ClientConnection caller, GameServer server)
    {
        ClientConnection = caller;
        socket = caller.Socket;
        budget = new RequestBudget(server.Options);
        unfinished = server.UnfinishedFrames.Register(caller.AddressQuota.Address, Abort);
        undelivered = server.UndeliveredFrames.Register(caller.AddressQuota.Address, Abort);
    }

    public bool IsClosed => isClosed;

    /// <summary>Whether the client has received enough of its data to get more.</summary>
    public bool HasRoom => undelivered.Bytes <= Limits.BytesUndeliveredBeforeRequest;

    public ClientConnection ClientConnection { get; }

    /// <summary>Reads frames until the connection ends. The next frame is read after the last one was processed.</summary>
    public async Task Run(Func<Message, Task> receive)
    {
        var writing = Write();
        try
        {
            await Read(receive).ConfigureAwait(false);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or CodecException)
        {
            // Either side has reset the connection, or the client has sent invalid data.
        }
        finally
        {
            unfinished.Dispose();
            isClosed = true;
            outgoing.Writer.TryComplete();
            await writing.WaitAsync(Limits.CloseTimeout).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            socket.Dispose();
        }
    }

    /// <summary>Returns how long the client's next message has to wait, because there were too many.</summary>
    public TimeSpan Charge(Message message) => budget.Charge(
        1, ProtocolParser.FullHeaderLength + message.Payload!.Length + Interlocked.Exchange(ref answered, 0));

    public void Send(byte[] frame)
    {
        if (undelivered.Bytes > Limits.BytesUndeliveredOfConnection)
            Abort();
        undelivered.Add(frame.Length);
        if (!outgoing.Writer.TryWrite(frame))
            undelivered.Add(-frame.Length);
    }

    /// <summary>Sends the answer to a request. It counts towards the client's request limit.</summary>
    public void Answer(byte[] frame)
    {
        answered += frame.Length;
        Send(frame);
    }

    /// <summary>Closes the connection after the remaining data was sent, or after a timeout.</summary>
    public void Close()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        _ = Task.Delay(Limits.CloseTimeout).ContinueWith(_ => Abort(), TaskScheduler.Default);
    }

    /// <summary>Closes the connection immediately.</summary>
    public void Abort()
    {
        isClosed = true;
        outgoing.Writer.TryComplete();
        ClientConnection.Abort();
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
            if (parser.WaitingBytes > (ClientConnection.IsLoggedIn ? Limits.BytesOfRequest : Limits.BytesOfLogin))
                return;
            // Let other connections run, even if this one always has more data.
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
                    undelivered.Add(-frame.Length);
                }
            }
            // This ends the reading as well, because the client then closes its side.
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            isClosed = true;
            outgoing.Writer.TryComplete();
            while (outgoing.Reader.TryRead(out var frame))
                undelivered.Add(-frame.Length);
        }
    }
}
