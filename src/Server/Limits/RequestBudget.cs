namespace Gloamcraft.Server;

/// <summary>What a connection, or all from one address, may ask for.</summary>
/// <param name="players">How many players share it.</param>
internal sealed class RequestBudget(ServerOptions options, double players = 1)
{
    private readonly TokenBucket requests = new(Limits.Requests * players * options.Haste, options.BattleTime);
    private readonly TokenBucket bytes = new(Limits.Bytes * players * options.Haste, options.BattleTime);

    public bool IsWhole => requests.IsWhole && bytes.IsWhole;

    /// <summary>Returns how long the next request has to wait.</summary>
    public TimeSpan Charge(int newRequests, int newBytes)
    {
        var (one, other) = (requests.Owe(newRequests), bytes.Owe(newBytes));
        return one > other ? one : other;
    }
}
