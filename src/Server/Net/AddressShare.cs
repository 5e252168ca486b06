using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>The part of the server's time that the clients of one address may use together.</summary>
internal sealed class AddressShare(ServerOptions options)
{
    private readonly FairQueue queue = new();
    private readonly TokenBucket worldTime = new(Limits.WorldTime * options.RateLimitFactor, options.BattleTime);
    private readonly RequestBudget requests = new(options, Math.Max(1, options.PlayersOfAddress * Limits.BusyPlayers));

    public bool IsWhole => requests.IsWhole && worldTime.IsWhole;

    /// <summary>How long the next request has to wait, because the address has exceeded its limits.</summary>
    private TimeSpan Pause
    {
        get
        {
            var world = worldTime.Charge(0);
            var own = requests.Charge(0, 0);
            return world > own ? world : own;
        }
    }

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
        var pause = Pause;
        if (pause > TimeSpan.Zero)
            await Task.Delay(pause).ConfigureAwait(false);
        return new Turn(this, client, pause > TimeSpan.Zero);
    }

    /// <summary>
    /// Counts the request. If there were too many, the next one has to wait. That delays everybody in the queue, so it counts as
    /// time of the client who has caused it.
    /// </summary>
    public void EndTurn(ClientConnection client, TimeSpan time, int bytes)
    {
        requests.Charge(1, bytes, Limits.LongestPause);
        queue.Leave(client, time + Pause);
    }
}
