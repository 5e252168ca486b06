using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Receives each pointer event from the X11 connection under Linux. The window library only keeps the last state of a button, so
/// it would lose a press and release that arrive together.
/// </summary>
internal static unsafe partial class XPointer
{
    // The event type between these two is ButtonRelease.
    private const int ButtonPress = 4, MotionNotify = 6;

    private static readonly nint[] Decoders = new nint[MotionNotify + 1];

    /// <summary>Returns false when the window doesn't use X11.</summary>
    public static bool Listen()
    {
        if (!OperatingSystem.IsLinux() || GetCurrentDisplay() is not (not 0 and var display))
            return false;
        for (var type = ButtonPress; type <= MotionNotify; type++)
            Decoders[type] = XESetWireToEvent(display, type, &Decode);
        return true;
    }

    [UnmanagedCallersOnly]
    private static int Decode(nint display, PointerEvent* decoded, byte* wire)
    {
        // The highest bit is set for events that another program has sent.
        var decoder = (delegate* unmanaged<nint, PointerEvent*, byte*, int>)Decoders[*wire & 0x7f];
        var result = decoder(display, decoded, wire);
        var unitsPerPixel = (float)Window.Width / Math.Max(Window.PixelWidth, 1);
        WindowInput.Moved(decoded->X * unitsPerPixel, decoded->Y * unitsPerPixel);
        if (decoded->Type != MotionNotify)
            Record(decoded->Button, decoded->Type == ButtonPress);
        return result;
    }

    private static void Record(uint button, bool down)
    {
        if (button is >= 1 and <= 3)
            WindowInput.Pressed(button switch { 1 => 0, 3 => 1, _ => 2 }, down);
        // X11 reports each notch of a mouse wheel as a click of a separate button.
        else if (down && button is >= 4 and <= 7)
            WindowInput.Turned(button switch { 4 => new(0, 1), 5 => new(0, -1), 6 => new(1, 0), _ => new Vector2(-1, 0) });
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint GetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial nint XESetWireToEvent(
        nint display, int type, delegate* unmanaged<nint, PointerEvent*, byte*, int> decoder);

    [StructLayout(LayoutKind.Sequential)]
    internal struct PointerEvent
    {
        public int Type;
        public nuint Serial;
        public int WasSent;
        public nint Display, Window, Root, Subwindow, Time;
        public int X, Y, XInRoot, YInRoot;
        public uint State, Button;
    }
}
