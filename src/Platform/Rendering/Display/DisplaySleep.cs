using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Prevents the display from turning off while the program runs, because a player may watch a battle for a long time without any
/// input.
/// </summary>
internal static partial class DisplaySleep
{
    private const double Interval = 30;
    private const uint Continuous = 0x80000000, DisplayRequired = 2;

    private static double next;

    /// <summary>Must be called when the window is opened.</summary>
    public static void Prevent()
    {
        next = 0;
        if (OperatingSystem.IsWindows())
            SetThreadExecutionState(Continuous | DisplayRequired);
        else if (OperatingSystem.IsMacOS())
            Caffeinate();
    }

    /// <summary>Resets the screen saver's timer under Linux. It must be called in every frame.</summary>
    public static void ResetTimer(double now)
    {
        if (now < next || !OperatingSystem.IsLinux())
            return;
        next = now + Interval;
        XDisplay.ResetScreenSaver();
    }

    /// <summary>Starts the helper program of macOS, which ends with this process.</summary>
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
