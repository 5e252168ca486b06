namespace Gloamcraft.Server;

/// <summary>A session that waits for its client to reconnect.</summary>
/// <param name="since">The time at which the connection broke, by <see cref="Environment.TickCount64"/>.</param>
internal sealed class Absence(ClientSession session, long since)
{
    /// <summary>After so many milliseconds, the client gives up (<c>SessionZl.LongestBreak</c>) and needs a new login.</summary>
    private const long LongestBreak = 30_000;

    public ClientSession Session => session;
    public long Since => since;

    /// <summary>Whether the client will probably reconnect in a moment.</summary>
    public bool IsShort => Environment.TickCount64 - since < LongestBreak;
}
