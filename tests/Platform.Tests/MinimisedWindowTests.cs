/*
 * Tests that a minimised window is not drawn, using a real window on a virtual X display. The test
 * writes the window's state property through its own X connection, steps the host and reads from a
 * Viewer component whether the graphics device was active.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform.Tests;

public sealed partial class MinimisedWindowTests
{
    private const string Title = "Minimised by a test";
    /// <summary>
    /// Values of the WM_STATE property as defined by the X window manager conventions.
    /// </summary>
    private const int Iconic = 3, Normal = 1;

    private sealed class Viewer : Component
    {
        public bool Draws { get; private set; }
        /// <summary>
        /// Each call overwrites the value, so after several frames it tells about the latest one.
        /// </summary>
        protected internal override void EngineBeforeCull(Camera camera) => Draws = !Graphics.Device.IsIdle;
    }

    [VirtualScreenFact]
    public void Minimised_window_draws_nothing_until_it_is_restored()
    {
        var options = new HostOptions { Title = Title, Width = 640, Height = 400, FirstScene = "" };
        using var host = TestHost.Start(options, () => { });
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var viewer = camera.AddComponent<Viewer>();
        List<bool> drawn = [];
        var display = XOpenDisplay(null);
        foreach (var state in new nint[] { Normal, Iconic, Normal })
        {
            // Set the property that a window manager would set, because the virtual display has none.
            var property = XInternAtom(display, "WM_STATE", 0);
            // Format 32 takes its items as C longs, hence nint. Mode 0 replaces the old value, and
            // the two items are the state and the icon window, here none.
            XChangeProperty(display, FindWindow(), property, property, 32, 0, [state, 0], 2);
            // This waits until the server has handled the change, so the host can notice it in the
            // next frames.
            XSync(display, 0);
            host.Step(frames: 3);
            drawn.Add(viewer.Draws);
        }
        XCloseDisplay(display);
        Assert.Equal([true, false, true], drawn);
    }

    private static nint FindWindow()
    {
        // With --sync the tool waits until a window with this title exists, then prints its number
        // in decimal.
        using var search = Process.Start(new ProcessStartInfo("xdotool", ["search", "--sync", "--name", Title])
        {
            RedirectStandardOutput = true,
        })!;
        return nint.Parse(search.StandardOutput.ReadLine()!, System.Globalization.CultureInfo.InvariantCulture);
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(
        nint display, nint window, nint property, nint type, int format, int mode, ReadOnlySpan<nint> values, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
