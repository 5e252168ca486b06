using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Where pictures are painted, and where a software renderer keeps its textures. Left alone, Linux's C library keeps for each
/// thread the most that it has ever needed: some thirty megabytes more whenever another worker paints a large picture.
/// </summary>
internal static partial class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, ArenaLimit = -8;

    /// <summary>What a frame takes and returns is smaller, and must not be fetched from the system each time.</summary>
    private const int OwnPagesFrom = 1 << 20;

    private const int PicturesHaveOwnPagesFrom = 64 << 10;

    /// <summary>
    /// So many bytes of new pictures, each counted when it is painted and when it is sent, are a loading: its frames are slow
    /// anyway, and it leaves gaps.
    /// </summary>
    private const long PicturesOfALoading = 8 << 20;

    private static long picturesSinceTrim;

    public static void Limit() => WhereItCanBeTold(static () =>
    {
        SetOption(MapThreshold, OwnPagesFrom);
        SetOption(TrimThreshold, 32 << 20);
        // Threads share their pools, so that one fills the gaps that another has left.
        SetOption(ArenaLimit, 3);
    });

    /// <summary>Until it is disposed of, what fits into no gap gets pages of its own, which go back with it.</summary>
    public static PictureScope ForAPicture(long bytes)
    {
        Interlocked.Add(ref picturesSinceTrim, bytes);
        WhereItCanBeTold(static () => SetOption(MapThreshold, PicturesHaveOwnPagesFrom));
        return default;
    }

    /// <summary>Gives the gaps between what is in use back to the system.</summary>
    public static void Trim()
    {
        Interlocked.Exchange(ref picturesSinceTrim, 0);
        WhereItCanBeTold(static () => TrimTo(0));
    }

    public static void TrimAfterLoading()
    {
        if (Interlocked.Read(ref picturesSinceTrim) >= PicturesOfALoading)
            Trim();
    }

    private static void WhereItCanBeTold(Action tell)
    {
        try
        {
            if (OperatingSystem.IsLinux())
                tell();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library, which has no such habit.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int TrimTo(nuint spare);

    public readonly struct PictureScope : IDisposable
    {
        public void Dispose() => WhereItCanBeTold(static () => SetOption(MapThreshold, OwnPagesFrom));
    }
}
