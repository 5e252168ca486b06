using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Where pictures are painted, and where a software renderer keeps its textures. Left alone, Linux's C library keeps for each
/// thread the most that it has ever needed: some thirty megabytes more whenever another worker paints a large picture.
/// </summary>
internal static partial class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3, ArenaLimit = -8;
    private const int OwnPagesFrom = 1 << 20, NegligibleSize = 32 << 10;

    /// <summary>Pictures get pages of their own, which go back with them. What a frame takes and returns is smaller.</summary>
    public static void Limit() => WhereItCanBeTold(static () =>
    {
        SetOption(MapThreshold, OwnPagesFrom);
        SetOption(TrimThreshold, 32 << 20);
        // Threads share their pools, so that one fills the gaps that another has left.
        SetOption(ArenaLimit, 3);
    });

    /// <summary>Memory that leaves no gap when it is freed. Pages beyond the size are never touched, and cost nothing.</summary>
    public static unsafe void* TakePages(int size) =>
        NativeMemory.Alloc((nuint)(size < NegligibleSize ? size : Math.Max(size, OwnPagesFrom)));

    /// <summary>Gives the gaps between what is in use back to the system.</summary>
    public static void Trim() => WhereItCanBeTold(static () => TrimTo(0));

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
}
