/*
 * Keeps one duration monitor per section name and a stack of the running ones. A start pushes its
 * monitor, and a stop pops the innermost, so stops need no name but must come in reverse order.
 */
using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Measures sections of code between a start and a stop call on the main thread. Sections may be nested.</summary>
public static class StaticMonitor
{
    private static readonly Dictionary<string, CodeSectionDurationMonitor> Mapping = [];
    private static readonly Stack<CodeSectionDurationMonitor> StartedMonitors = [];

    public static bool IsEnabled
    {
        get;
        set
        {
            // A change of state discards open sections along with the results, so none is left on
            // the stack.
            if (field != value)
                ClearAll();
            field = value;
        }
    }

    public static void StartMeasure(string section)
    {
        if (!IsEnabled)
            return;
        if (!Mapping.TryGetValue(section, out var monitor))
            Mapping[section] = monitor = new(section, CodeSectionDurationMonitor.DefaultHistorySize, TimeProvider.System);
        StartedMonitors.Push(monitor);
        // Starts the clock last, to leave the lookup out of the measurement.
        monitor.Start();
    }

    public static void StopMeasure() => Innermost()?.Stop();

    public static void StopMeasureIncremental() => Innermost()?.StopIncremental();

    public static void ClearAll()
    {
        Mapping.Clear();
        StartedMonitors.Clear();
    }

    public static string LogAllActive()
    {
        var text = new StringBuilder();
        foreach (var monitor in Mapping.Values)
            monitor.WriteTo(text);
        return text.ToString();
    }

    /// <summary>
    /// Pop throws on an empty stack, so while enabled each stop needs a start made since the last
    /// ClearAll.
    /// </summary>
    private static CodeSectionDurationMonitor? Innermost() => IsEnabled ? StartedMonitors.Pop() : null;
}
