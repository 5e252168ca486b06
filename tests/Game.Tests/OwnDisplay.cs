using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Gloamcraft.Game.Tests;

/// <summary>Starts a virtual display. All new windows of this process open there.</summary>
internal sealed partial class OwnDisplay : IDisposable
{
    private const nint ResourceManager = 23, Text = 31;

    private readonly Process server;

    /// <param name="dotsPerInch">The desktop's setting. 96 is a scale of 1.</param>
    public OwnDisplay(string size = "1280x720", int dotsPerInch = 96)
    {
        var start = new ProcessStartInfo("Xvfb", $"-displayfd 1 -noreset -screen 0 {size}x24") { RedirectStandardOutput = true };
        server = Process.Start(start)!;
        SetVariable("DISPLAY", ":" + server.StandardOutput.ReadLine());
        var resources = Encoding.ASCII.GetBytes($"Xft.dpi:\t{dotsPerInch}\n");
        var display = XOpenDisplay(null);
        XChangeProperty(display, XDefaultRootWindow(display), ResourceManager, Text, 8, 0, resources, resources.Length);
        XCloseDisplay(display);
    }

    public int ProcessId => server.Id;

    /// <summary>Also sets the variable for native libraries, which .NET's own method does not do on Linux.</summary>
    public static void SetVariable(string name, string value) => SetVariable(name, value, 1);

    public void Dispose()
    {
        if (!server.HasExited)
            server.Kill();
        server.Dispose();
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int replaces);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(
        nint display, nint window, nint property, nint type, int format, int mode, byte[] data, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
