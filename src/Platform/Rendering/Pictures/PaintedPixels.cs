using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Pixels on their way to the device, of any colour until they are painted. They lie outside the collected heap, which would keep
/// the room of a screenful of them long after the device has taken them.
/// </summary>
internal sealed unsafe class PaintedPixels(int count) : IDisposable
{
    private Color32* start = Allocate(checked(count * sizeof(Color32)));

    ~PaintedPixels() => NativeMemory.Free(start);

    /// <summary>Good for as long as this is held and not disposed of.</summary>
    public Span<Color32> Span => start == null ? default : new Span<Color32>(start, count);

    public void Dispose()
    {
        NativeMemory.Free(start);
        start = null;
        GC.SuppressFinalize(this);
    }

    private static Color32* Allocate(int bytes)
    {
        using (NativeHeap.ForAPicture(bytes))
            return (Color32*)NativeMemory.Alloc((nuint)bytes);
    }
}
