using System.Runtime.InteropServices;
using Raylib_cs;

namespace Gloamcraft.Platform;

/// <summary>
/// Reads the messages that Windows sends to the window before the window library gets them. The library only stores the last
/// state of a mouse button, so it loses clicks whose press and release arrive together, as touchpads and touch screens send them.
/// </summary>
internal static unsafe partial class WindowsMessages
{
    private const uint TimerElapsed = 0x113, MouseMoved = 0x200, MouseWheelTurned = 0x20a, MouseWheelTilted = 0x20e;
    private const uint LeftPressed = 0x201, LeftReleased = 0x202, RightPressed = 0x204, RightReleased = 0x205;
    private const uint MiddlePressed = 0x207, MiddleReleased = 0x208;
    private const uint MenuOpened = 0x211, MenuClosed = 0x212, MoveOrResizeBegan = 0x231, MoveOrResizeEnded = 0x232;

    private const int WindowProcedure = -4;
    private const float WheelNotch = 120;
    private const nuint FrameTimer = 0x600;
    private const uint MillisecondsBetweenFrames = 10;

    private static nint libraryProcedure;

    /// <summary>
    /// While the player moves or resizes the window or opens its menu, Windows runs its own message loop, and the call that polls
    /// for messages doesn't return. During this time, a timer runs the frames.
    /// </summary>
    public static bool IsPollBlocked { get; private set; }

    /// <summary>Returns false on other systems.</summary>
    public static bool Listen()
    {
        if (!OperatingSystem.IsWindows())
            return false;
        libraryProcedure = SetWindowLong((nint)Raylib.GetWindowHandle(), WindowProcedure, &Receive);
        return libraryProcedure != 0;
    }

    [UnmanagedCallersOnly]
    private static nint Receive(nint window, uint message, nint wParam, nint lParam)
    {
        switch (message)
        {
            case >= MouseMoved and <= MiddleReleased:
                ReadMouse(message, (short)lParam, (short)(lParam >> 16));
                break;
            case MouseWheelTurned:
                WindowInput.Turned(new Vector2(0, (short)(wParam >> 16) / WheelNotch));
                break;
            case MouseWheelTilted:
                WindowInput.Turned(new Vector2((short)(wParam >> 16) / -WheelNotch, 0));
                break;
            case MoveOrResizeBegan or MenuOpened:
                IsPollBlocked = true;
                SetTimer(window, FrameTimer, MillisecondsBetweenFrames, 0);
                break;
            case MoveOrResizeEnded or MenuClosed:
                KillTimer(window, FrameTimer);
                IsPollBlocked = false;
                break;
            case TimerElapsed when (nuint)wParam == FrameTimer:
                Host.RunFrameWhilePollIsBlocked();
                return 0;
        }
        return CallWindowProcedure(libraryProcedure, window, message, wParam, lParam);
    }

    private static void ReadMouse(uint message, int x, int y)
    {
        var unitsPerPixel = (float)Window.Width / Math.Max(Window.PixelWidth, 1);
        WindowInput.Moved(x * unitsPerPixel, y * unitsPerPixel);
        if (message is LeftPressed or LeftReleased)
            WindowInput.Pressed(0, message == LeftPressed);
        else if (message is RightPressed or RightReleased)
            WindowInput.Pressed(1, message == RightPressed);
        else if (message is MiddlePressed or MiddleReleased)
            WindowInput.Pressed(2, message == MiddlePressed);
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, delegate* unmanaged<nint, uint, nint, nint, nint> value);

    [LibraryImport("user32.dll", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint wParam, nint lParam);

    [LibraryImport("user32.dll")]
    private static partial nuint SetTimer(nint window, nuint timer, uint milliseconds, nint procedure);

    [LibraryImport("user32.dll")]
    private static partial int KillTimer(nint window, nuint timer);
}
