using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Checks under Linux whether the display supports OpenGL 3.3. Without this check, the window library would crash if it doesn't.
/// </summary>
internal static unsafe partial class GlxCheck
{
    private const int DoubleBuffer = 5, RedBits = 8, GreenBits = 9, BlueBits = 10;
    private const int MajorVersion = 0x2091, MinorVersion = 0x2092, Profile = 0x9126, CoreProfile = 1;

    public static bool HasOpenGl33(nint display)
    {
        if (QueryExtension(display, out _, out _) == 0)
            return false;
        var screen = XDefaultScreen(display);
        var configurations = ChooseConfigurations(
            display, screen, [DoubleBuffer, 1, RedBits, 8, GreenBits, 8, BlueBits, 8, 0], out var count);
        if (configurations == null || count == 0)
            return false;
        var create = (delegate* unmanaged<nint, nint, nint, int, int*, nint>)GetProcedure("glXCreateContextAttribsARB");
        var context = create == null ? 0 : Create(create, display, *configurations);
        XFree(configurations);
        if (context != 0)
            DestroyContext(display, context);
        return context != 0;
    }

    private static nint Create(delegate* unmanaged<nint, nint, nint, int, int*, nint> create, nint display, nint configuration)
    {
        // If the request is refused, X11 reports an error that would end the program. This handler ignores it.
        var usual = XSetErrorHandler(&Ignore);
        try
        {
            fixed (int* wishes = (ReadOnlySpan<int>)[MajorVersion, 3, MinorVersion, 3, Profile, CoreProfile, 0])
            {
                var context = create(display, configuration, 0, 1, wishes);
                XSync(display, 0);
                return context;
            }
        }
        finally
        {
            XSetErrorHandler(usual);
        }
    }

    [UnmanagedCallersOnly]
    private static int Ignore(nint display, nint error) => 0;

    [LibraryImport("libGL.so.1", EntryPoint = "glXQueryExtension")]
    private static partial int QueryExtension(nint display, out int errors, out int events);

    [LibraryImport("libGL.so.1", EntryPoint = "glXChooseFBConfig")]
    private static partial nint* ChooseConfigurations(nint display, int screen, ReadOnlySpan<int> wishes, out int count);

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetProcAddressARB", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetProcedure(string name);

    [LibraryImport("libGL.so.1", EntryPoint = "glXDestroyContext")]
    private static partial void DestroyContext(nint display, nint context);

    [LibraryImport("libX11.so.6")]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* memory);

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, nint, int> XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
}
