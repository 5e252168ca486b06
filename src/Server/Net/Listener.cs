using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>Accepts connections at one port, within the limits of the <see cref="ConnectionLimiter"/>.</summary>
internal sealed class Listener : IDisposable
{
    private const int KeepAliveProbes = 4;

    private readonly TcpListener listener;
    private readonly Timer sweeper;
    private volatile bool isDisposed;

    public Listener(IPEndPoint endPoint, ConnectionLimiter limiter, Func<ClientConnection, Task> serve)
    {
        listener = new TcpListener(endPoint);
        listener.Start(1024);
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        sweeper = new Timer(_ => limiter.DisconnectIdleAnonymous(), null, 1000, 1000);
        _ = Accept(limiter, serve);
    }

    public int Port { get; }

    public void Dispose()
    {
        isDisposed = true;
        sweeper.Dispose();
        listener.Stop();
    }

    private async Task Accept(ConnectionLimiter limiter, Func<ClientConnection, Task> serve)
    {
        while (!isDisposed)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync().ConfigureAwait(false);
                // Use another thread, so that a busy connection does not delay new ones.
                if (Admit(socket, limiter) is { } connection)
                    ThreadPool.QueueUserWorkItem(_ => _ = Serve(connection, limiter, serve));
                // Let the earlier connections begin first. Otherwise, a flood of short connections would pile up.
                await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                if (!isDisposed)
                    await Task.Delay(10).ConfigureAwait(false);
            }
        }
    }

    private static async Task Serve(ClientConnection connection, ConnectionLimiter limiter, Func<ClientConnection, Task> serve)
    {
        try
        {
            await serve(connection).ConfigureAwait(false);
        }
        finally
        {
            limiter.Forget(connection);
        }
    }

    private static ClientConnection? Admit(Socket socket, ConnectionLimiter limiter)
    {
        try
        {
            SetUp(socket);
            if (limiter.TryAdmit(socket) is { } connection)
                return connection;
        }
        catch (SocketException)
        {
            // The client has already disconnected.
        }
        socket.Close(0);
        return null;
    }

    /// <summary>Enables keep-alive packets, so that the operating system closes dead connections.</summary>
    private static void SetUp(Socket socket)
    {
        var timeout = Limits.ConnectionTimeout;
        var interval = (int)timeout.TotalSeconds / (KeepAliveProbes + 1);
        socket.NoDelay = true;
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, interval);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, interval);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, KeepAliveProbes);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.ProtocolOption)
        {
            // Windows before version 1709 lacks these options, and uses its own intervals.
        }
        if (!OperatingSystem.IsLinux())
            return;
        // Linux sends no keep-alive packets while sent data is unconfirmed, and repeats that data for a quarter of an hour. This
        // option sets a timeout for it.
        const int tcp = 6, userTimeout = 18;
        socket.SetRawSocketOption(tcp, userTimeout, BitConverter.GetBytes((int)timeout.TotalMilliseconds));
    }
}
