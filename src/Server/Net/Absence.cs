namespace Gloamcraft.Server;

/// <summary>A session that waits for its client to reconnect.</summary>
/// <param name="since">The time at which the connection broke, by <see cref="Environment.TickCount64"/>.</param>
internal sealed class Absence(ClientSession session, long since)
{
    public ClientSession Session => session;
    public long Since => since;
}
