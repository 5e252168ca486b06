using System.Linq;
using System.Net;
using System.Net.Sockets;

namespace Gloamcraft.Server;

/// <summary>
/// Knows who is connected to a port. Strangers have to go after a while, and earlier when others need their places: so nobody
/// can keep the others out.
/// </summary>
/// <param name="longestStay">That of strangers.</param>
internal sealed class ConnectionLimiter(ServerOptions options, int mostCallers, TimeSpan longestStay)
{
    /// <summary>What an address has used up is remembered at least as long as there are no more of them than this.</summary>
    private const int KnownAddresses = 1000;

    private readonly int mostOfHousehold = options.PlayersOfAddress * Limits.ConnectionsOfPlayer;
    private readonly object gate = new();
    private readonly Dictionary<IPAddress, AddressQuota> households = [];
    private readonly HashSet<ClientConnection> callers = [];

    /// <summary>In the order of their arrival.</summary>
    private readonly LinkedList<ClientConnection> strangers = [];

    /// <summary>None when players have taken all places.</summary>
    public ClientConnection? LetIn(Socket socket)
    {
        var address = ((IPEndPoint)socket.RemoteEndPoint!).Address;
        lock (gate)
        {
            var household = HouseholdAt(address);
            if (household.Callers >= mostOfHousehold)
                ShowOut(strangers.FirstOrDefault(stranger => stranger.AddressQuota == household));
            else if (callers.Count >= mostCallers)
                ShowOut(strangers.First?.Value);
            if (household.Callers >= mostOfHousehold || callers.Count >= mostCallers)
                return null;
            var caller = new ClientConnection(socket, household, Welcome);
            household.Callers++;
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
            caller.AddressQuota.Callers--;
            strangers.Remove(caller);
        }
    }

    /// <summary>Call it now and then.</summary>
    public void ShowOutWhoStaysTooLong()
    {
        lock (gate)
        {
            var arrived = Environment.TickCount64 - longestStay.TotalMilliseconds;
            foreach (var stranger in strangers.TakeWhile(stranger => stranger.Arrived < arrived).ToList())
            {
                if (!stranger.IsWaiting)
                    ShowOut(stranger);
            }
        }
    }

    private void Welcome(ClientConnection caller)
    {
        lock (gate)
            strangers.Remove(caller);
    }

    private void ShowOut(ClientConnection? caller)
    {
        if (caller == null)
            return;
        Forget(caller);
        caller.Socket.Close(0);
    }

    /// <summary>Whoever has an address of the newer kind has all that begin alike.</summary>
    private AddressQuota HouseholdAt(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        else if (address.GetAddressBytes() is { Length: 16 } bytes)
            address = new IPAddress([.. bytes[..8], .. new byte[8]]);
        if (households.TryGetValue(address, out var known))
            return known;
        if (households.Count >= KnownAddresses)
        {
            foreach (var (quiet, _) in households
                .Where(entry => entry.Value is { Callers: 0, RequestBudget.IsWhole: true }).ToList())
            {
                households.Remove(quiet);
            }
        }
        return households[address] = new AddressQuota(options, address);
    }
}
