using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Limits the memory that the C library keeps under Linux. Pictures are painted there, and a software renderer stores its
/// textures there. By default, the library keeps the peak memory of each thread. This would be about thirty megabytes for every
/// thread that has painted a large picture.
/// </summary>
public static partial class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, ArenaLimit = -8;

    /// <summary>
    /// Allocations from this size on get their own pages. Those of a normal frame are smaller, so that they are reused instead of
    /// being requested from the system each time.
    /// </summary>
    private const int OwnPagesFrom = 1 << 20;

    private const int PicturesHaveOwnPagesFrom = 64 << 10;

    /// <summary>
    /// If more than this many bytes of pictures were created, a loading phase is assumed. Memory is then returned to the system,
    /// because these frames are slow anyway. Each picture is counted when it is painted and again when it is uploaded.
    /// </summary>
    private const long LoadingThreshold = 8 << 20;

    private static long picturesSinceTrim;

    /// <summary>
    /// Must be called before many threads run, because the library reads the number of memory pools only once.
    /// </summary>
    public static void Limit() => IfSupported(static () =>
    {
        SetOption(MapThreshold, OwnPagesFrom);
        SetOption(TrimThreshold, 32 << 20);
        // Threads share a few memory pools, so that each can reuse what others have freed.
        SetOption(ArenaLimit, 3);
    });

    /// <summary>
    /// While the result isn't disposed, new allocations get their own pages unless they fit into free memory. These pages are
    /// returned to the system when they are freed.
    /// </summary>
    internal static PictureScope ForAPicture(long bytes)
    {
        Interlocked.Add(ref picturesSinceTrim, bytes);
        IfSupported(static () => SetOption(MapThreshold, PicturesHaveOwnPagesFrom));
        return default;
    }

    /// <summary>Returns free memory to the system.</summary>
    internal static void Trim()
    {
        Interlocked.Exchange(ref picturesSinceTrim, 0);
        IfSupported(static () => TrimTo(0));
    }

    internal static void TrimAfterLoading()
    {
        if (Interlocked.Read(ref picturesSinceTrim) >= LoadingThreshold)
            Trim();
    }

    private static void IfSupported(Action action)
    {
        try
        {
            if (OperatingSystem.IsLinux())
                action();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries don't need this.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int TrimTo(nuint spare);

    internal readonly struct PictureScope : IDisposable
    {
        public void Dispose() => IfSupported(static () => SetOption(MapThreshold, OwnPagesFrom));
    }
}
