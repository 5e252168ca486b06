using System.Runtime.InteropServices;
using Raylib_cs;
using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>
/// Finds the functions of the OpenGL context. The window library has already loaded them and exports the pointers. If it doesn't,
/// the system is asked.
/// </summary>
internal static class GlLoader
{
    public static GL Load() => GL.GetApi(Find);

    private static nint Find(string name)
    {
        var library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        if (NativeLibrary.TryGetExport(library, "glad_" + name, out var variable)
            && Marshal.ReadIntPtr(variable) is not 0 and var loaded)
        {
            return loaded;
        }

        return OperatingSystem.IsWindows() ? FindOnWindows(name)
            : OperatingSystem.IsMacOS() ? Export("/System/Library/Frameworks/OpenGL.framework/OpenGL", name)
            : FindOnLinux(name);
    }

    private static nint FindOnWindows(string name)
    {
        var found = WglGetProcAddress(name);
        // Some drivers return small numbers instead of null. Functions of version 1.1 are exported by the library itself.
        return found is >= -1 and <= 3 ? Export("opengl32.dll", name) : found;
    }

    private static nint FindOnLinux(string name) =>
        Export("libGL.so.1", name) is not 0 and var found ? found : GlxGetProcAddress(name);

    private static nint Export(string library, string name) =>
        NativeLibrary.TryLoad(library, out var handle) && NativeLibrary.TryGetExport(handle, name, out var found) ? found : 0;

    [DllImport("opengl32.dll", EntryPoint = "wglGetProcAddress", CharSet = CharSet.Ansi)]
    private static extern nint WglGetProcAddress(string name);

    [DllImport("libGL.so.1", EntryPoint = "glXGetProcAddressARB", CharSet = CharSet.Ansi)]
    private static extern nint GlxGetProcAddress(string name);
}
