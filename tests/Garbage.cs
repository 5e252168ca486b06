namespace Xunit;

/// <summary>Measures the allocations of code that runs repeatedly.</summary>
internal static class Garbage
{
    private const int Rounds = 5;

    /// <summary>
    /// Returns the fewest bytes that one of several rounds allocates on this thread. In some rounds, the runtime itself
    /// allocates: when it compiles a method late, or refills caches that a garbage collection has emptied.
    /// </summary>
    /// <param name="first">Runs before each round and is not counted.</param>
    public static long Of(Action work, Action? first = null)
    {
        var least = long.MaxValue;
        for (var round = 0; round < Rounds && least > 0; round++)
        {
            first?.Invoke();
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
