using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>An open connection, as the <see cref="ConnectionLimiter"/> knows it.</summary>
internal sealed class ClientConnection(Socket socket, AddressQuota quota, Action<ClientConnection> onLogin)
{
    /// <summary>The number of this state in Linux.</summary>
    private const int Established = 1;

    public Socket Socket => socket;
    public AddressQuota AddressQuota => quota;
    public EndPoint? Address { get; } = socket.RemoteEndPoint;
    public long Arrived { get; } = Environment.TickCount64;

    /// <summary>Whether the client waits for the server. It is not disconnected then, even if that takes long.</summary>
    public bool IsWaiting { get; set; } = true;

    /// <summary>Whether somebody has logged in. Other connections are closed after a while.</summary>
    public bool IsLoggedIn { get; private set; }

    public AddressShare Share => IsLoggedIn ? quota.PlayersShare : quota.AnonymousShare;

    /// <summary>The last queue in which the client has waited, and its place there. Guarded by that queue.</summary>
    public FairQueue? Queue { get; set; }
    public double Due { get; set; }

    /// <summary>
    /// Whether the client has closed the connection. While a request is executed, nobody reads from the connection, so the server
    /// does not notice that by itself.
    /// </summary>
    public bool HasLeft
    {
        get
        {
            try
            {
                return OperatingSystem.IsLinux()
                    ? TcpState() != Established
                    : socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0;
            }
            catch (ObjectDisposedException)
            {
                return true;
            }
            catch (SocketException)
            {
                // The system does not tell.
                return false;
            }
        }
    }

    /// <summary>Waits until the client's request may be executed. Returns null if the client has left without a login.</summary>
    public Task<Turn?> TakeTurn(bool isSlowLogin) => (isSlowLogin ? quota.SlowLoginsShare : Share).TakeTurn(this);

    public void NoteLogin()
    {
        IsLoggedIn = true;
        onLogin(this);
    }

    /// <summary>Closes the connection immediately. If nobody has logged in, a waiting request is dropped.</summary>
    public void Abort()
    {
        socket.Close(0);
        if (!IsLoggedIn)
            Queue?.Remove(this);
    }

    /// <summary>Unlike <see cref="Socket.Poll(int, SelectMode)"/>, this also works if unread data is left.</summary>
    private int TcpState()
    {
        const int tcp = 6, tcpInfo = 11;
        Span<byte> state = stackalloc byte[1];
        socket.GetRawSocketOption(tcp, tcpInfo, state);
        return state[0];
    }
}
