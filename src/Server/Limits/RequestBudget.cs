namespace Gloamcraft.Server;

/// <summary>The request limits of a connection, or of all connections from one address.</summary>
/// <param name="players">How many players share the limits.</param>
internal sealed class RequestBudget(ServerOptions options, double players = 1)
{
    private readonly TokenBucket requests = new(Limits.Requests * players * options.Haste, options.BattleTime);
    private readonly TokenBucket bytes = new(Limits.Bytes * players * options.Haste, options.BattleTime);

    public bool IsWhole => requests.IsWhole && bytes.IsWhole;

    /// <summary>Counts requests and bytes. Returns how long the next request has to wait.</summary>
    public TimeSpan Charge(int newRequests, int newBytes)
    {
        var (one, other) = (requests.Owe(newRequests, Limits.LongestDelay), bytes.Owe(newBytes, Limits.LongestDelay));
        return one > other ? one : other;
    }
}
