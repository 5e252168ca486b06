using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Put a start and a stop around any code of the main thread to learn what it costs. Sections may nest.</summary>
public static class StaticMonitor
{
    private static readonly Dictionary<string, CodeSectionDurationMonitor> mapping = [];
    private static readonly Stack<CodeSectionDurationMonitor> startedMonitors = [];

    public static bool IsEnabled
    {
        get;
        set
        {
            if (field != value)
                ClearAll();
            field = value;
        }
    }

    public static void StartMeasure(string section)
    {
        if (!IsEnabled)
            return;
        if (!mapping.TryGetValue(section, out var monitor))
            mapping[section] = monitor = new(section, CodeSectionDurationMonitor.DefaultHistorySize, TimeProvider.System);
        startedMonitors.Push(monitor);
        monitor.Start();
    }

    public static void StopMeasure() => Innermost()?.Stop();

    public static void StopMeasureIncremental() => Innermost()?.StopIncremental();

    public static void ClearAll()
    {
        mapping.Clear();
        startedMonitors.Clear();
    }

    public static string LogAllActive()
    {
        var text = new StringBuilder();
        foreach (var monitor in mapping.Values)
            monitor.WriteTo(text);
        return text.ToString();
    }

    private static CodeSectionDurationMonitor? Innermost() => IsEnabled ? startedMonitors.Pop() : null;
}
