using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Linux: whether there is a display. The window library ends the whole program when it finds none. The connection stays
/// open to the end: a virtual display starts over when the last program leaves it, and refuses whoever comes meanwhile.
/// </summary>
internal static partial class XDisplay
{
    /// <summary>What no window opens without, and the package that Debian has it in.</summary>
    private static readonly (string Library, string Package)[] Needed = [("libX11.so.6", "libx11-6"), ("libGL.so.1", "libgl1")];

    private static nint connection;

    public static void Check()
    {
        if (!OperatingSystem.IsLinux() || connection != 0)
            return;
        foreach (var (library, package) in Needed)
        {
            if (!NativeLibrary.TryLoad(library, out _))
                throw new InvalidOperationException($"No window opens without {library}. (Debian has it in {package}.)");
        }
        connection = XOpenDisplay(null);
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
