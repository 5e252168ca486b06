using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>Keeps the display from going dark while the program runs: who watches a battle may touch nothing for long.</summary>
internal static partial class DisplaySleep
{
    private const double Interval = 30;
    private const uint Continuous = 0x80000000, DisplayRequired = 2;

    private static double next;

    /// <summary>When the window opens.</summary>
    public static void Prevent()
    {
        next = 0;
        if (OperatingSystem.IsWindows())
            SetThreadExecutionState(Continuous | DisplayRequired);
        else if (OperatingSystem.IsMacOS())
            Caffeinate();
    }

    /// <summary>Linux has to be told again and again.</summary>
    public static void PutOff(double now)
    {
        if (now < next || !OperatingSystem.IsLinux())
            return;
        next = now + Interval;
        XDisplay.ResetScreenSaver();
    }

    /// <summary>The system's own helper, which ends with this process.</summary>
    private static void Caffeinate()
    {
        try
        {
            using var helper = Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]);
        }
        catch (Win32Exception error)
        {
            EngineLog.Warning($"The display may go dark: {error.Message}");
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint flags);
}
