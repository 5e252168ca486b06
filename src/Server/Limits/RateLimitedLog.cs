using System.Net;
using System.Threading;

namespace Gloamcraft.Server;

/// <summary>
/// A log with a limited rate, so that nobody can fill the disk with it. Lines above the limit are only counted.
/// </summary>
internal sealed class RateLimitedLog(Action<string> write, int playersOfAddress = Limits.UsualPlayersOfAddress)
{
    private readonly TokenBucket characters = new(Limits.LogCharacters, TimeProvider.System);
    private readonly SelfCleaningDictionary<IPAddress, TokenBucket> charactersOfAddress = new(allowance => allowance.IsWhole);
    private int leftOut;

    public void Write(string line) => Write(line, null);

    /// <param name="cause">The address whose clients have caused the line, if it is known.</param>
    public void Write(string line, IPAddress? cause)
    {
        if (line.Length > Limits.CharactersOfLogLine)
            line = line.Shorten(Limits.CharactersOfLogLine) + "...";
        if (!HasRoom(line.Length, cause))
        {
            Interlocked.Increment(ref leftOut);
            return;
        }
        if (Interlocked.Exchange(ref leftOut, 0) is > 0 and var count)
            write($"{count} log lines dropped (rate limit)");
        write(line);
    }

    private bool HasRoom(int length, IPAddress? cause)
    {
        if (cause == null)
            return characters.Take(length);
        lock (charactersOfAddress)
        {
            return charactersOfAddress.GetOrAdd(cause, CreateAllowance).Take(length) && characters.Take(length);
        }
    }

    private TokenBucket CreateAllowance(IPAddress address) =>
        new(Limits.LogCharactersOfAddress.For(playersOfAddress), TimeProvider.System);
}
