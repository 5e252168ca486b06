using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Linux: whether there is a display. The window library ends the whole program when it finds none. The connection stays
/// open to the end: a virtual display starts over when the last program leaves it, and refuses whoever comes meanwhile.
/// </summary>
internal static partial class XDisplay
{
    private static nint connection;

    public static void Check()
    {
        if (!OperatingSystem.IsLinux() || connection != 0)
            return;
        try
        {
            connection = XOpenDisplay(null);
        }
        catch (DllNotFoundException)
        {
            // Without this library there is no window either.
        }
        if (connection == 0)
            throw new InvalidOperationException("There is no display to open a window on. (DISPLAY says where it is.)");
    }

    public static void ResetScreenSaver()
    {
        if (connection == 0)
            return;
        XResetScreenSaver(connection);
        XFlush(connection);
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);
}
