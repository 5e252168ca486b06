/*
 * Plays the window manager for the host's window through a second connection to the X server. One
 * test sets the window's state property and watches whether frames are drawn, the other sends the
 * message of a close button and polls. Both find the window by its title, flush their requests
 * with XSync, and then repeat a step in Await, since the host sees the change only when the server
 * delivers it.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform.Tests;

/// <summary>
/// Tests what the window does on behalf of a window manager. The virtual display has none, so the tests take its place.
/// </summary>
public sealed partial class WindowManagerTests
{
    private const string Title = "Managed by a test";
    /// <summary>
    /// Values of the WM_STATE property for a minimised and a shown window.
    /// </summary>
    private const int Iconic = 3, Normal = 1;
    /// <summary>
    /// The type number of a client message, the length of an X event in native words, and the width
    /// of the message's values in bits.
    /// </summary>
    private const int ClientMessage = 33, SizeOfEvent = 24, BitsOfValues = 32;

    private sealed class Viewer : Component
    {
        public bool Draws { get; private set; }
        /// <summary>
        /// Overwritten at each cull, so it tells whether the device was drawing in the latest
        /// frame.
        /// </summary>
        protected internal override void EngineBeforeCull(Camera camera) => Draws = !Graphics.Device.IsIdle;
    }

    [VirtualScreenFact]
    public void Minimised_window_draws_nothing_until_it_is_restored()
    {
        using var host = OpenWindow();
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var viewer = camera.AddComponent<Viewer>();
        List<bool> drawn = [];
        var display = XOpenDisplay(null);
        foreach (var state in new nint[] { Normal, Iconic, Normal })
        {
            var property = XInternAtom(display, "WM_STATE", 0);
            // Format 32 means native longs to Xlib, hence nint values, which are 8 bytes wide on
            // 64-bit systems. The two values are the state and the icon window, here none, and
            // mode 0 replaces the old property.
            XChangeProperty(display, FindWindow(), property, property, 32, 0, [state, 0], 2);
            XSync(display, 0);
            Await(() =>
            {
                host.Step(frames: 3);
                return viewer.Draws == (state == Normal);
            });
            // Await does not fail when its time runs out, so the state reached is recorded and
            // judged at the end.
            drawn.Add(viewer.Draws);
        }
        XCloseDisplay(display);
        Assert.Equal([true, false, true], drawn);
    }

    [VirtualScreenFact]
    public void A_click_on_the_close_button_is_not_forgotten_when_the_window_is_polled_again()
    {
        using var host = OpenWindow();
        Assert.False(Window.CloseRequested);

        var display = XOpenDisplay(null);
        var window = FindWindow();
        // The indexes follow the layout of a client message with 8-byte words: 0 type, 4 window, 5
        // message type, 6 format, and 7 the first value. The rest stays zero.
        var message = new nint[SizeOfEvent];
        message[0] = ClientMessage;
        message[4] = window;
        message[6] = BitsOfValues;
        message[5] = XInternAtom(display, "WM_PROTOCOLS", 0);
        message[7] = XInternAtom(display, "WM_DELETE_WINDOW", 0);
        // An event mask of 0 sends the event to the client that created the window, which is the
        // host.
        XSendEvent(display, window, 0, 0, message);
        XSync(display, 0);
        XCloseDisplay(display);

        Await(() =>
        {
            Window.Poll();
            return Window.CloseRequested;
        });
        // This poll finds no new close message, and the request must still stand.
        Window.Poll();
        Assert.True(Window.CloseRequested);
    }

    /// <summary>The display may send an event to the window a little later than it answers the test.</summary>
    private static void Await(Func<bool> hasArrived) => SpinWait.SpinUntil(hasArrived, TimeSpan.FromSeconds(30));

    private static TestHost OpenWindow() =>
        TestHost.Start(new HostOptions { Title = Title, Width = 640, Height = 400, FirstScene = "" }, () => { });

    /// <summary>
    /// The finder gives the window's number as decimal text.
    /// </summary>
    private static nint FindWindow() => nint.Parse(WindowFinder.Find(Title), CultureInfo.InvariantCulture);

    /// <summary>
    /// A null name selects the display from the DISPLAY variable.
    /// </summary>
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(
        nint display, nint window, nint property, nint type, int format, int mode, ReadOnlySpan<nint> values, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagate, nint eventMask, ReadOnlySpan<nint> message);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
