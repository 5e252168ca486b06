using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Keeps the memory of one picture that was compressed or uploaded, so that another one can be decompressed into it. The system
/// clears new memory page by page, which can take longer than decompressing.
/// </summary>
internal static unsafe class SpareMemory
{
    /// <summary>Enough for a picture of the size of a screen, but not for the ground of a battle.</summary>
    private const int MaxSize = 12 << 20;

    private static readonly Lock Gate = new();
    private static byte* spare;
    private static int spareSize;

    /// <summary>Returns null if the spare memory is too small or in use.</summary>
    /// <param name="size">The required size, which is replaced with the size of the memory.</param>
    public static byte* Take(ref int size)
    {
        lock (Gate)
        {
            if (size > spareSize)
                return null;
            var result = spare;
            size = spareSize;
            spare = null;
            spareSize = 0;
            return result;
        }
    }

    /// <summary>Keeps the memory if it is larger than what is kept already, and frees the other one.</summary>
    public static void Return(byte* memory, int size)
    {
        lock (Gate)
        {
            if (size > spareSize && size <= MaxSize)
            {
                var smaller = spare;
                spare = memory;
                spareSize = size;
                memory = smaller;
            }
        }
        NativeMemory.Free(memory);
    }
}
