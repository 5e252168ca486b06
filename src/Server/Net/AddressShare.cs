using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>The part of the server's time that the clients of one address may use together.</summary>
internal sealed class AddressShare(ServerOptions options)
{
    private readonly SemaphoreSlim turn = new(1);
    private readonly TokenBucket worldTime = new(Limits.WorldTime * options.Haste, options.BattleTime);

    public RequestBudget RequestBudget { get; } = new(options, Math.Max(1, options.PlayersOfAddress * Limits.BusyPlayers));

    public bool IsWhole => RequestBudget.IsWhole && worldTime.IsWhole;

    /// <summary>
    /// Counts a new connection as a request, and waits if there were too many. Call this when the client has sent something:
    /// otherwise, somebody who only connects could use up the limit of everybody at this address.
    /// </summary>
    public Task TakeConnection() => Task.Delay(RequestBudget.Charge(1, 0));

    /// <summary>Counts the time for which a request held the world's lock, because no other requests can run in it.</summary>
    public void ChargeWorldTime(TimeSpan time) => worldTime.Owe(time.TotalSeconds);

    /// <summary>
    /// Waits until no other request of this address is executed. Clients of other addresses therefore wait for one of them at
    /// most. Dispose of the result when the request is done.
    /// </summary>
    public async Task<IDisposable> TakeTurn()
    {
        await turn.WaitAsync().ConfigureAwait(false);
        var wait = worldTime.Owe(0);
        if (wait > TimeSpan.Zero)
            await Task.Delay(wait).ConfigureAwait(false);
        return new Turn(turn);
    }

    private sealed class Turn(SemaphoreSlim taken) : IDisposable
    {
        public void Dispose() => taken.Release();
    }
}
