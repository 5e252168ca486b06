namespace Gloamcraft.Framework;

/// <summary>Reports how much memory the managed heap uses, how much it has reserved, and the difference.</summary>
public static class ProfilerCommands
{
    private const string Prefix = "Profiler.";

    private static long Allocated => GC.GetTotalMemory(forceFullCollection: false);

    /// <summary>
    /// The garbage collector only updates the reserved size when it runs, so it can be lower than the used size.
    /// </summary>
    private static long Reserved => Math.Max(GC.GetGCMemoryInfo().TotalCommittedBytes, Allocated);

    [ExecutableCommand(Prefix)]
    public static string GetTotalAllocatedMemory() => HumanReadableByteCount(Allocated);

    [ExecutableCommand(Prefix)]
    public static string GetTotalReservedMemory() => HumanReadableByteCount(Reserved);

    [ExecutableCommand(Prefix)]
    public static string GetTotalUnusedReservedMemory() => HumanReadableByteCount(Math.Max(0, Reserved - Allocated));

    public static string HumanReadableByteCount(long bytes)
    {
        if (bytes < 1024)
            return $"{bytes} B";
        var power = (int)(long.Log2(bytes) / 10);
        return $"{bytes / Math.Pow(1024, power):0.0}{"KMGTPE"[power - 1]}B";
    }
}
