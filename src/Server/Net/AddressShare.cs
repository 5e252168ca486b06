using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>The part of the server's time that the clients of one address may use together.</summary>
internal sealed class AddressShare(ServerOptions options)
{
    private readonly FairQueue queue = new();
    private readonly TokenBucket worldTime = new(Limits.WorldTime * options.RateLimitFactor, options.BattleTime);
    private readonly RequestBudget requests = new(options, Math.Max(1, options.PlayersOfAddress * Limits.BusyPlayers));

    public bool IsWhole => requests.IsWhole && worldTime.IsWhole;

    /// <summary>Counts the time for which a request held the world's lock, because no other requests can run in it.</summary>
    public void ChargeWorldTime(TimeSpan time) => worldTime.Charge(time.TotalSeconds, Limits.LongestPause);

    /// <summary>
    /// Waits until no other request of this address is executed, and until the address is within its limits. Clients of other
    /// addresses therefore wait for one of them at most. Returns null if the client has left without a login.
    /// </summary>
    public async Task<Turn?> TakeTurn(ClientConnection client)
    {
        if (!await queue.Enter(client).ConfigureAwait(false))
            return null;
        if (client is { IsLoggedIn: false, HasLeft: true })
        {
            queue.Leave(client, TimeSpan.Zero);
            return null;
        }
        var world = worldTime.Charge(0);
        var own = requests.Charge(0, 0);
        var wait = world > own ? world : own;
        if (wait > TimeSpan.Zero)
            await Task.Delay(wait).ConfigureAwait(false);
        return new Turn(this, client, wait > TimeSpan.Zero);
    }

    /// <summary>Counts the request. The next one has to wait if there were too many.</summary>
    public void EndTurn(ClientConnection client, TimeSpan time, int bytes)
    {
        requests.Charge(1, bytes, Limits.LongestPause);
        queue.Leave(client, time);
    }

    /// <summary>Whether the client's last request was counted here.</summary>
    public bool WasUsedBy(ClientConnection client) => client.Queue == queue;
}
