using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>Takes connections at one address, and turns away those that are too many.</summary>
internal sealed class Listener : IDisposable
{
    private readonly TcpListener listener;
    private int served;
    private volatile bool isDisposed;

    public Listener(IPEndPoint endPoint, int mostAtOnce, Func<Socket, Task> serve)
    {
        listener = new TcpListener(endPoint);
        listener.Start(1024);
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Accept(mostAtOnce, serve);
    }

    public int Port { get; }

    public void Dispose()
    {
        isDisposed = true;
        listener.Stop();
    }

    private async Task Accept(int mostAtOnce, Func<Socket, Task> serve)
    {
        while (!isDisposed)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync().ConfigureAwait(false);
                if (served >= mostAtOnce)
                {
                    socket.Close(0);
                    continue;
                }
                socket.NoDelay = true;
                socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
                Interlocked.Increment(ref served);
                // Not on this thread: a busy connection would keep all new ones waiting.
                _ = Task.Run(() => serve(socket)).ContinueWith(_ => Interlocked.Decrement(ref served), TaskScheduler.Default);
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                if (!isDisposed)
                    await Task.Delay(10).ConfigureAwait(false);
            }
        }
    }
}
