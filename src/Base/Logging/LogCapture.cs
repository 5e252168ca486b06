using System.Linq;

namespace Gloamcraft.Base;

/// <summary>
/// Collects what the current thread logs instead of writing it out, until it is disposed. Checks use it to count
/// errors, tests to expect them.
/// </summary>
public sealed class LogCapture : IDisposable
{
    [ThreadStatic] private static LogCapture? current;

    private readonly LogCapture? outer = current;
    private readonly int most;

    /// <param name="most">All later lines are dropped.</param>
    public LogCapture(int most = int.MaxValue)
    {
        this.most = most;
        current = this;
    }

    internal static LogCapture? Current => current;

    public List<EngineLogEntry> Entries { get; } = [];

    public IEnumerable<EngineLogEntry> Errors => Entries.Where(e => e.IsError);

    public void Dispose() => current = outer;

    internal void Add(EngineLogEntry entry)
    {
        if (Entries.Count < most)
            Entries.Add(entry);
    }
}
