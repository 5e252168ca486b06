namespace Xunit;

/// <summary>What code that runs again and again leaves to the garbage collector.</summary>
internal static class Garbage
{
    private const int Rounds = 5;

    /// <summary>
    /// The bytes of the tidiest of some rounds. Now and then the runtime itself allocates on the thread that it serves: for a
    /// method that it compiles late, and for its caches, which a collection empties that a test beside this one brings about.
    /// </summary>
    /// <param name="first">What each round begins with, uncounted.</param>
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
