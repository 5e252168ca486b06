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
    private readonly int mostOfAddress = options.PlayersOfAddress * Limits.ConnectionsOfPlayer;
    private readonly object gate = new();
    private readonly SelfCleaningDictionary<IPAddress, AddressQuota> quotas = new(quota => quota.IsWhole);
    private readonly HashSet<ClientConnection> connections = [];

    /// <summary>Returns null when logged-in players use all connections.</summary>
    public ClientConnection? TryAdmit(Socket socket)
    {
        var address = ((IPEndPoint)socket.RemoteEndPoint!).Address;
        lock (gate)
        {
            var quota = QuotaOf(address);
            if (quota.Connections >= mostOfAddress)
                Disconnect(ReplaceableOf(quota));
            else if (connections.Count >= maxConnections)
                Disconnect(ReplaceableOf(quotas.Values.MaxBy(address => address.Anonymous.Count)!));
            if (quota.Connections >= mostOfAddress || connections.Count >= maxConnections)
                return null;
            var connection = new ClientConnection(socket, quota, NoteLogin);
            quota.Connections++;
            quota.Anonymous.AddLast(connection);
            connections.Add(connection);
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
            connection.AddressQuota.Anonymous.Remove(connection);
        }
    }

    /// <summary>Has to be called regularly.</summary>
    public void DisconnectIdleAnonymous()
    {
        lock (gate)
        {
            var arrived = Environment.TickCount64 - loginTimeout.TotalMilliseconds;
            var late = quotas.Values.SelectMany(quota => quota.Anonymous.TakeWhile(connection => connection.Arrived < arrived));
            foreach (var connection in late.Where(connection => !connection.IsWaiting).ToList())
                Disconnect(connection);
        }
    }

    private void NoteLogin(ClientConnection connection)
    {
        lock (gate)
            connection.AddressQuota.Anonymous.Remove(connection);
    }

    /// <summary>
    /// Somebody can use up the places with silent connections, or with those that wait in one of the queues. The largest group
    /// loses one: the oldest silent connection, or the newest in the queue, because the oldest are served next.
    /// </summary>
    private static ClientConnection? ReplaceableOf(AddressQuota address)
    {
        var largest = address.Anonymous.GroupBy(one => one.IsWaiting && !one.HasLeft ? one.Queue : null)
            .MaxBy(group => group.Count());
        return largest is { Key: null } ? largest.First() : largest?.Last();
    }

    private void Disconnect(ClientConnection? connection)
    {
        if (connection == null)
            return;
        Forget(connection);
        connection.Abort();
    }

    /// <summary>An IPv6 client has a whole network of addresses, which count as one.</summary>
    private AddressQuota QuotaOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        else if (address.GetAddressBytes() is { Length: 16 } bytes)
            address = new IPAddress([.. bytes[..8], .. new byte[8]]);
        return quotas.GetOrAdd(address, key => new AddressQuota(options, key));
    }
}
