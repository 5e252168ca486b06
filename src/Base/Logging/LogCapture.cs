using System.Linq;

namespace Gloamcraft.Base;

/// <summary>
/// Collects the log lines of the current thread until it is disposed. They aren't written to the log. Checks use it to count
/// errors, and tests use it to expect them.
/// </summary>
public sealed class LogCapture : IDisposable
{
    [ThreadStatic] private static LogCapture? current;

    private readonly LogCapture? outer = current;
    private readonly int most;

    /// <param name="most">The maximum number of lines. Later ones are dropped.</param>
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
