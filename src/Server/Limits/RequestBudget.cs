namespace Gloamcraft.Server;

/// <summary>The request limits of a connection, or of all connections from one address.</summary>
/// <param name="players">How many players share the limits.</param>
internal sealed class RequestBudget(ServerOptions options, double players = 1)
{
    private readonly TokenBucket requests = new(Limits.Requests * players * options.RateLimitFactor, options.BattleTime);
    private readonly TokenBucket bytes = new(Limits.Bytes * players * options.RateLimitFactor, options.BattleTime);

    public bool IsWhole => requests.IsWhole && bytes.IsWhole;

    /// <summary>Counts requests and bytes. Returns how long the next request has to wait.</summary>
    /// <param name="longest">The longest time that this can take.</param>
    public TimeSpan Charge(int newRequests, int newBytes, TimeSpan? longest = null)
    {
        var one = requests.Charge(newRequests, longest);
        var other = bytes.Charge(newBytes, longest);
        return one > other ? one : other;
    }
}
