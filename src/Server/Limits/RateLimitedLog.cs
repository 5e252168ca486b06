using System.Threading;

namespace Gloamcraft.Server;

/// <summary>
/// A log with a limited rate, so that nobody can fill the disk with it. Lines above the limit are only counted.
/// </summary>
internal sealed class RateLimitedLog(Action<string> write)
{
    private readonly TokenBucket characters = new(Limits.LogCharacters, TimeProvider.System);
    private int leftOut;

    public void Write(string line)
    {
        if (line.Length > Limits.CharactersOfLogLine)
            line = line.Shorten(Limits.CharactersOfLogLine) + "...";
        if (!characters.Take(line.Length))
        {
            Interlocked.Increment(ref leftOut);
            return;
        }
        if (Interlocked.Exchange(ref leftOut, 0) is > 0 and var count)
            write($"{count} lines were left out: there were too many");
        write(line);
    }
}
