using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>The part of the server's time that clients of one address have together.</summary>
internal sealed class AddressShare(ServerOptions options)
{
    private readonly SemaphoreSlim turn = new(1);
    private readonly TokenBucket worldTime = new(Limits.WorldTime * options.Haste, options.BattleTime);

    public RequestBudget RequestBudget { get; } = new(options, Math.Max(1, options.PlayersOfAddress * Limits.BusyPlayers));

    public bool IsWhole => RequestBudget.IsWhole && worldTime.IsWhole;

    /// <summary>While a request had the lock of the world, nobody else was served.</summary>
    public void ChargeWorldTime(TimeSpan time) => worldTime.Owe(time.TotalSeconds);

    /// <summary>
    /// Requests are executed one after the other, however many connections they come by, so that clients of other addresses wait
    /// for one of them at most. Dispose of the turn to end it.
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
