using System.Threading;

namespace Gloamcraft.Server;

/// <summary>Memory that many connections share.</summary>
internal sealed class ByteBudget(long size)
{
    private long used;

    /// <summary>Takes, or gives back what is negative. Returns whether all that is taken still fits.</summary>
    public bool Take(long bytes) => Interlocked.Add(ref used, bytes) <= size;
}
