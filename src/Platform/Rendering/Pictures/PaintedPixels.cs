using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>
/// Pixels that will be uploaded to the device. They are initially undefined. They use native memory, because the garbage
/// collector would keep the space of large arrays long after the upload.
/// </summary>
internal sealed unsafe class PaintedPixels(int count) : IDisposable
{
    private Color32* start = Allocate(checked(count * sizeof(Color32)));

    ~PaintedPixels() => NativeMemory.Free(start);

    /// <summary>Only valid while this object is referenced and not disposed.</summary>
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
