using System.Net;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>All who call one port from the same address, and what they share.</summary>
internal sealed class AddressQuota(ServerOptions options, IPAddress address)
{
    private readonly SemaphoreSlim turn = new(1);
    private int delays;

    /// <summary>That of all, where it is of the newer kind: what their addresses begin with.</summary>
    public IPAddress Address => address;

    /// <summary>Counted by the <see cref="ConnectionLimiter"/>.</summary>
    public int Callers { get; set; }

    public RequestBudget RequestBudget { get; } = new(options, Math.Max(1, options.PlayersOfAddress * Limits.BusyPlayers));

    public TokenBucket Registrations { get; } =
        new(Limits.Registrations * options.PlayersOfAddress * options.Haste, options.BattleTime);

    public bool IsFirstDelay() => Interlocked.Increment(ref delays) == 1;

    /// <summary>
    /// Their requests are worked on one after the other, however many lines they come by: whoever calls from elsewhere waits for
    /// one of them at most. Dispose of the turn to end it.
    /// </summary>
    public async Task<IDisposable> TakeTurn()
    {
        await turn.WaitAsync().ConfigureAwait(false);
        return new Turn(turn);
    }

    private sealed class Turn(SemaphoreSlim taken) : IDisposable
    {
        public void Dispose() => taken.Release();
    }
}
