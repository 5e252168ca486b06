using System.Linq;
using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Server;

/// <summary>
/// Limits the connections to a port. Clients that do not log in are disconnected after a while, or earlier if others need their
/// places. The address with the most of them comes first.
/// </summary>
/// <param name="loginTimeout">The time until clients that do not log in are disconnected.</param>
internal sealed class ConnectionLimiter(ServerOptions options, int maxConnections, TimeSpan loginTimeout)
{
    /// <summary>Beyond this number, the quotas of addresses that use nothing are removed.</summary>
    private const int KnownAddresses = 1000;

    private readonly int mostOfAddress = options.PlayersOfAddress * Limits.ConnectionsOfPlayer;
    private readonly object gate = new();
    private readonly Dictionary<IPAddress, AddressQuota> quotas = [];
    private readonly HashSet<ClientConnection> connections = [];

    /// <summary>Connections without a login, the oldest first.</summary>
    private readonly LinkedList<ClientConnection> anonymous = [];

    /// <summary>Returns null when logged-in players use all connections.</summary>
    public ClientConnection? TryAdmit(Socket socket)
    {
        var address = ((IPEndPoint)socket.RemoteEndPoint!).Address;
        lock (gate)
        {
            var quota = QuotaOf(address);
            if (quota.Connections >= mostOfAddress)
                Disconnect(OldestAnonymousOf(quota));
            else if (connections.Count >= maxConnections)
                Disconnect(OldestAnonymousOf(quotas.Values.MaxBy(address => address.AnonymousConnections)!));
            if (quota.Connections >= mostOfAddress || connections.Count >= maxConnections)
                return null;
            var connection = new ClientConnection(socket, quota, NoteLogin);
            quota.Connections++;
            quota.AnonymousConnections++;
            connections.Add(connection);
            anonymous.AddLast(connection);
            return connection;
        }
    }

    public void Forget(ClientConnection connection)
    {
        lock (gate)
        {
            if (!connections.Remove(connection))
                return;
            connection.AddressQuota.Connections--;
            RemoveFromAnonymous(connection);
        }
    }

    /// <summary>Has to be called regularly.</summary>
    public void DisconnectIdleAnonymous()
    {
        lock (gate)
        {
            var arrived = Environment.TickCount64 - loginTimeout.TotalMilliseconds;
            foreach (var connection in anonymous.TakeWhile(connection => connection.Arrived < arrived).ToList())
            {
                if (!connection.IsWaiting)
                    Disconnect(connection);
            }
        }
    }

    private void NoteLogin(ClientConnection connection)
    {
        lock (gate)
            RemoveFromAnonymous(connection);
    }

    private void RemoveFromAnonymous(ClientConnection connection)
    {
        if (anonymous.Remove(connection))
            connection.AddressQuota.AnonymousConnections--;
    }

    private ClientConnection? OldestAnonymousOf(AddressQuota address) =>
        anonymous.FirstOrDefault(connection => connection.AddressQuota == address);

    private void Disconnect(ClientConnection? connection)
    {
        if (connection == null)
            return;
        Forget(connection);
        connection.Socket.Close(0);
    }

    /// <summary>An IPv6 client has a whole network of addresses, which count as one.</summary>
    private AddressQuota QuotaOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        else if (address.GetAddressBytes() is { Length: 16 } bytes)
            address = new IPAddress([.. bytes[..8], .. new byte[8]]);
        if (quotas.TryGetValue(address, out var known))
            return known;
        if (quotas.Count >= KnownAddresses)
        {
            foreach (var (quiet, _) in quotas.Where(entry => entry.Value.IsWhole).ToList())
                quotas.Remove(quiet);
        }
        return quotas[address] = new AddressQuota(options, address);
    }
}
