using System.Runtime.InteropServices;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>
/// Shows a message in a simple window when the program itself can't be displayed. It doesn't need OpenGL.
/// </summary>
public static unsafe partial class MessageWindow
{
    private const int Exposed = 12, KeyPressed = 2, ButtonReleased = 5, MessageCame = 33;
    private const nint KeyPresses = 1, ButtonReleases = 1 << 3, Exposures = 1 << 15;
    private const int PixelLayout = 2, TrueColorDepth = 24;
    private const int EscapeKey = 0xff1b, EnterKey = 0xff0d, SpaceKey = ' ';
    private const uint ErrorIcon = 0x10;

    /// <summary>Returns when the player has closed the window. Returns false when no window can be opened.</summary>
    public static bool Show(string title, string message)
    {
        if (OperatingSystem.IsWindows())
            return MessageBox(0, message, title, ErrorIcon) != 0;
        if (!OperatingSystem.IsLinux() || XDisplay.Connect() is not (not 0 and var display))
            return false;
        var screen = XDefaultScreen(display);
        if (XDefaultDepth(display, screen) != TrueColorDepth)
            return false;
        var notice = new Notice(title, message);
        using var picture = notice.Draw();
        var window = Open(display, screen, picture);
        XStoreName(display, window, title);
        var closing = XInternAtom(display, "WM_DELETE_WINDOW", 0);
        XSetWMProtocols(display, window, ref closing, 1);
        XSelectInput(display, window, KeyPresses | ButtonReleases | Exposures);
        XMapWindow(display, window);
        var image = XCreateImage(display, XDefaultVisual(display, screen), TrueColorDepth, PixelLayout, 0, picture.GetPixels(),
            (uint)picture.Width, (uint)picture.Height, 32, picture.RowBytes);
        Event happened;
        do
        {
            XNextEvent(display, &happened);
            if (happened.Type == Exposed)
            {
                XPutImage(display, window, XDefaultGC(display, screen), image, 0, 0, 0, 0, (uint)picture.Width,
                    (uint)picture.Height);
            }
        }
        while (!IsAnswer(&happened, notice, closing));
        // Only the structure is freed, because the pixels belong to the picture.
        XFree(image);
        XDestroyWindow(display, window);
        XFlush(display);
        return true;
    }

    private static nint Open(nint display, int screen, SKBitmap picture)
    {
        var left = (XDisplayWidth(display, screen) - picture.Width) / 2;
        var top = (XDisplayHeight(display, screen) - picture.Height) / 2;
        return XCreateSimpleWindow(
            display, XDefaultRootWindow(display), left, top, (uint)picture.Width, (uint)picture.Height, 0, 0,
            (uint)Notice.Ground & 0xffffff);
    }

    private static bool IsAnswer(Event* happened, Notice notice, nint closing) => happened->Type switch
    {
        KeyPressed => XLookupKeysym(happened, 0) is EscapeKey or EnterKey or SpaceKey,
        ButtonReleased => notice.Button.Contains(happened->Pointer.X, happened->Pointer.Y),
        MessageCame => happened->Message.Data == closing,
        _ => false,
    };

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint kind);

    [LibraryImport("libX11.so.6")]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XDefaultDepth(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XDisplayWidth(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XDisplayHeight(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultVisual(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultGC(nint display, int screen);

    [LibraryImport("libX11.so.6")]
    private static partial nint XCreateSimpleWindow(
        nint display, nint parent, int x, int y, uint width, uint height, uint borderWidth, nuint border, nuint background);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XStoreName(nint display, nint window, string name);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XSetWMProtocols(nint display, nint window, ref nint protocols, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XSelectInput(nint display, nint window, nint mask);

    [LibraryImport("libX11.so.6")]
    private static partial int XMapWindow(nint display, nint window);

    [LibraryImport("libX11.so.6")]
    private static partial int XDestroyWindow(nint display, nint window);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* happened);

    [LibraryImport("libX11.so.6")]
    private static partial nint XLookupKeysym(Event* happened, int index);

    [LibraryImport("libX11.so.6")]
    private static partial nint XCreateImage(
        nint display, nint visual, uint depth, int format, int offset, nint pixels, uint width, uint height,
        int padding, int rowBytes);

    [LibraryImport("libX11.so.6")]
    private static partial int XPutImage(
        nint display, nint window, nint context, nint image, int fromX, int fromY, int x, int y, uint width, uint height);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(nint memory);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    /// <summary>The size is that of the largest event type.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(0)] public XPointer.PointerEvent Pointer;
        [FieldOffset(0)] public ClientMessage Message;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct ClientMessage
    {
        public int Type;
        public nuint Serial;
        public int WasSent;
        public nint Display, Window, Kind;
        public int Format;
        public nint Data;
    }
}
