using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Server;

/// <summary>An open connection, as the <see cref="ConnectionLimiter"/> knows it.</summary>
internal sealed class ClientConnection(Socket socket, AddressQuota quota, Action<ClientConnection> onLogin)
{
    public Socket Socket => socket;
    public AddressQuota AddressQuota => quota;
    public EndPoint? Address { get; } = socket.RemoteEndPoint;
    public long Arrived { get; } = Environment.TickCount64;

    /// <summary>Whether the client waits for an answer. It is not disconnected then, even if the answer takes long.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>Whether somebody has logged in. Other connections are closed after a while.</summary>
    public bool IsLoggedIn { get; private set; }

    public AddressShare Share => IsLoggedIn ? quota.PlayersShare : quota.AnonymousShare;

    public void NoteLogin()
    {
        IsLoggedIn = true;
        onLogin(this);
    }
}
