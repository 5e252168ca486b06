using System.Linq;
using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Server;

/// <summary>
/// Limits the connections to a port. Clients that do not log in are disconnected after a while, or earlier if others need their
/// places. The address with the most of them comes first.
/// </summary>
/// <param name="longestStay">The time until clients that do not log in are disconnected.</param>
internal sealed class ConnectionLimiter(ServerOptions options, int mostCallers, TimeSpan longestStay)
{
    /// <summary>Beyond this number, the quotas of addresses that use nothing are removed.</summary>
    private const int KnownAddresses = 1000;

    private readonly int mostOfAddress = options.PlayersOfAddress * Limits.ConnectionsOfPlayer;
    private readonly object gate = new();
    private readonly Dictionary<IPAddress, AddressQuota> quotas = [];
    private readonly HashSet<ClientConnection> callers = [];

    /// <summary>Connections without a login, the oldest first.</summary>
    private readonly LinkedList<ClientConnection> strangers = [];

    /// <summary>Returns null when logged-in players use all connections.</summary>
    public ClientConnection? LetIn(Socket socket)
    {
        var address = ((IPEndPoint)socket.RemoteEndPoint!).Address;
        lock (gate)
        {
            var quota = QuotaOf(address);
            if (quota.Connections >= mostOfAddress)
                Disconnect(LongestStrangerOf(quota));
            else if (callers.Count >= mostCallers)
                Disconnect(LongestStrangerOf(quotas.Values.MaxBy(address => address.Strangers)!));
            if (quota.Connections >= mostOfAddress || callers.Count >= mostCallers)
                return null;
            var caller = new ClientConnection(socket, quota, Welcome);
            quota.Connections++;
            quota.Strangers++;
            callers.Add(caller);
            strangers.AddLast(caller);
            return caller;
        }
    }

    public void Forget(ClientConnection caller)
    {
        lock (gate)
        {
            if (!callers.Remove(caller))
                return;
            caller.AddressQuota.Connections--;
            NoteNoStranger(caller);
        }
    }

    /// <summary>Has to be called regularly.</summary>
    public void DisconnectIdleStrangers()
    {
        lock (gate)
        {
            var arrived = Environment.TickCount64 - longestStay.TotalMilliseconds;
            foreach (var stranger in strangers.TakeWhile(stranger => stranger.Arrived < arrived).ToList())
            {
                if (!stranger.IsWaiting)
                    Disconnect(stranger);
            }
        }
    }

    private void Welcome(ClientConnection caller)
    {
        lock (gate)
            NoteNoStranger(caller);
    }

    private void NoteNoStranger(ClientConnection caller)
    {
        if (strangers.Remove(caller))
            caller.AddressQuota.Strangers--;
    }

    private ClientConnection? LongestStrangerOf(AddressQuota address) =>
        strangers.FirstOrDefault(stranger => stranger.AddressQuota == address);

    private void Disconnect(ClientConnection? caller)
    {
        if (caller == null)
            return;
        Forget(caller);
        caller.Socket.Close(0);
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
