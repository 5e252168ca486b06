using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Checks whether the graphics driver of Windows supports OpenGL 3.3. The window library crashes if it doesn't, so this is
/// checked before the window opens.
/// </summary>
internal static unsafe partial class WglCheck
{
    private const int MajorVersion = 0x2091, MinorVersion = 0x2092, Profile = 0x9126, CoreProfile = 1;
    private const uint DoubleBuffer = 1, DrawToWindow = 4, SupportOpenGl = 0x20;

    /// <summary>Throws an exception if OpenGL 3.3 isn't supported. On other systems, it does nothing.</summary>
    public static void Check()
    {
        if (OperatingSystem.IsWindows() && !HasOpenGl33())
        {
            throw new NoWindowException(
                "The game is drawn with OpenGL 3.3, which this computer does not offer. A newer driver for the graphics card may "
                + "help. On a remote desktop or in a virtual machine it may be missing altogether.");
        }
    }

    private static bool HasOpenGl33()
    {
        var window = CreateWindow(0, "STATIC", "", 0, 0, 0, 1, 1, 0, 0, 0, 0);
        var surface = GetDeviceContext(window);
        const uint Flags = DoubleBuffer | DrawToWindow | SupportOpenGl;
        var format = new PixelFormat { Size = 40, Version = 1, Flags = Flags, ColorBits = 24 };
        SetPixelFormat(surface, ChoosePixelFormat(surface, format), format);
        // The function that creates newer contexts can only be found while an old context is current.
        var firstVersion = CreateContext(surface);
        MakeCurrent(surface, firstVersion);
        var create = (delegate* unmanaged<nint, nint, int*, nint>)GetProcedure("wglCreateContextAttribsARB");
        var context = create == null ? 0 : Create(create, surface);
        MakeCurrent(0, 0);
        DeleteContext(context);
        DeleteContext(firstVersion);
        ReleaseDeviceContext(window, surface);
        DestroyWindow(window);
        return context != 0;
    }

    private static nint Create(delegate* unmanaged<nint, nint, int*, nint> create, nint surface)
    {
        fixed (int* attributes = (ReadOnlySpan<int>)[MajorVersion, 3, MinorVersion, 3, Profile, CoreProfile, 0])
            return create(surface, 0, attributes);
    }

    [LibraryImport("user32.dll", EntryPoint = "CreateWindowExW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint CreateWindow(
        uint extendedStyle, string windowClass, string title, uint style, int x, int y, int width, int height, nint parent,
        nint menu, nint program, nint parameter);

    [LibraryImport("user32.dll")]
    private static partial int DestroyWindow(nint window);

    [LibraryImport("user32.dll", EntryPoint = "GetDC")]
    private static partial nint GetDeviceContext(nint window);

    [LibraryImport("user32.dll", EntryPoint = "ReleaseDC")]
    private static partial int ReleaseDeviceContext(nint window, nint surface);

    [LibraryImport("gdi32.dll")]
    private static partial int ChoosePixelFormat(nint surface, in PixelFormat format);

    [LibraryImport("gdi32.dll")]
    private static partial int SetPixelFormat(nint surface, int number, in PixelFormat format);

    [LibraryImport("opengl32.dll", EntryPoint = "wglCreateContext")]
    private static partial nint CreateContext(nint surface);

    [LibraryImport("opengl32.dll", EntryPoint = "wglDeleteContext")]
    private static partial int DeleteContext(nint context);

    [LibraryImport("opengl32.dll", EntryPoint = "wglMakeCurrent")]
    private static partial int MakeCurrent(nint surface, nint context);

    [LibraryImport("opengl32.dll", EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetProcedure(string name);

    /// <summary>The first members of PIXELFORMATDESCRIPTOR. The others remain zero.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 40)]
    private struct PixelFormat
    {
        public ushort Size, Version;
        public uint Flags;
        public byte Kind, ColorBits;
    }
}
