using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Checks under Linux whether a window can be opened, because the window library ends the program when there is no display. The
/// connection stays open until the end.
/// </summary>
internal static unsafe partial class XDisplay
{
    /// <summary>The libraries that every window needs, and the Debian packages that contain them.</summary>
    private static readonly (string Library, string Package)[] Needed = [("libX11.so.6", "libx11-6"), ("libGL.so.1", "libgl1")];

    private const int MostTries = 20, MillisecondsBetweenTries = 50;

    private static nint connection;
    private static bool isSound;

    /// <summary>Throws an exception that names what is missing.</summary>
    public static void Check()
    {
        if (!OperatingSystem.IsLinux() || isSound)
            return;
        foreach (var (library, package) in Needed)
        {
            if (!NativeLibrary.TryLoad(library, out _))
                throw new NoWindowException($"No window opens without {library}. (Debian has it in {package}.)");
        }
        if (Connect() == 0)
            throw new NoWindowException("There is no display to open a window on. (DISPLAY says where it is.)");
        if (!GlxCheck.HasOpenGl33(connection))
        {
            throw new NoWindowException(
                "The game is drawn with OpenGL 3.3, which this display does not offer. A newer driver for the graphics card may "
                + "help. Without one, Debian's package libgl1-mesa-dri draws with the processor.");
        }
        XSetIOErrorHandler(&OnDisplayLost);
        isSound = true;
    }

    /// <summary>
    /// Returns 0 when there is no display. A virtual display restarts when its last connection is closed, and refuses new
    /// connections for a moment.
    /// </summary>
    public static nint Connect()
    {
        if (connection != 0 || !NativeLibrary.TryLoad(Needed[0].Library, out _))
            return connection;
        connection = XOpenDisplay(null);
        var isNamed = !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));
        for (var tries = 1; connection == 0 && isNamed && tries < MostTries; tries++)
        {
            Thread.Sleep(MillisecondsBetweenTries);
            connection = XOpenDisplay(null);
        }
        return connection;
    }

    public static void ResetScreenSaver()
    {
        if (connection == 0)
            return;
        XResetScreenSaver(connection);
        XFlush(connection);
    }

    /// <summary>
    /// Handles the loss of the display, for example when the user logs out. X11 ends the program after this call.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int OnDisplayLost(nint display)
    {
        Host.EndAtOnce("The display has gone.");
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);
}
