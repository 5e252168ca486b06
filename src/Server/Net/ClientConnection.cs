using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Server;

/// <summary>Who is at the other end of a connection, as far as the <see cref="ConnectionLimiter"/> knows.</summary>
internal sealed class ClientConnection(Socket socket, AddressQuota quota, Action<ClientConnection> welcome)
{
    public Socket Socket => socket;
    public AddressQuota AddressQuota => quota;
    public EndPoint? Address { get; } = socket.RemoteEndPoint;
    public long Arrived { get; } = Environment.TickCount64;

    /// <summary>Waits for an answer, which on a busy day takes a while: no reason to go.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>Somebody has logged in. Other connections are closed after a while.</summary>
    public bool IsKnown { get; private set; }

    public AddressShare Share => IsKnown ? quota.PlayersShare : quota.StrangersShare;

    public void Welcome()
    {
        IsKnown = true;
        welcome(this);
    }
}
