using System.Runtime.InteropServices;
using System.Threading;
using K4os.Compression.LZ4;

namespace Gloamcraft.Platform;

/// <summary>
/// Pixels that will be uploaded to the device. They are initially undefined. They use native memory, because the garbage
/// collector would keep the space of large arrays long after the upload.
/// </summary>
internal sealed unsafe class PaintedPixels(int count) : IDisposable
{
    private readonly Lock gate = new();
    private readonly int size = checked(count * sizeof(Color32));
    private byte* start = Allocate(checked(count * sizeof(Color32)));
    private int capacity = checked(count * sizeof(Color32));
    private int compressedSize;
    private volatile bool isNeeded;

    ~PaintedPixels() => NativeMemory.Free(start);

    public bool IsCompressed => compressedSize > 0;

    /// <summary>Only valid while this object is referenced, and neither compressed nor disposed.</summary>
    public Span<Color32> Span => start == null ? default : new Span<Color32>(start, count);

    /// <summary>Compresses pixels that may not be needed for a long time, unless they are needed already.</summary>
    public void Compress()
    {
        lock (gate)
        {
            if (isNeeded || IsCompressed || start == null)
                return;
            var target = Allocate(size, isNew: false);
            var written = LZ4Codec.Encode(start, size, target, size);
            if (written < 0)
            {
                // Such noise does not get smaller.
                NativeMemory.Free(target);
                return;
            }
            SpareMemory.Return(start, capacity);
            start = (byte*)NativeMemory.Realloc(target, (nuint)written);
            capacity = compressedSize = written;
        }
    }

    /// <summary>May be called on any thread. Afterwards the pixels stay uncompressed.</summary>
    public void Decompress()
    {
        isNeeded = true;
        lock (gate)
        {
            if (!IsCompressed)
                return;
            capacity = size;
            var target = SpareMemory.Take(ref capacity);
            if (target == null)
                target = Allocate(size, isNew: false);
            LZ4Codec.Decode(start, compressedSize, target, size);
            NativeMemory.Free(start);
            start = target;
            compressedSize = 0;
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            SpareMemory.Return(start, capacity);
            start = null;
            capacity = compressedSize = 0;
        }
        GC.SuppressFinalize(this);
    }

    /// <param name="isNew">False if the memory holds a picture that was counted as new before.</param>
    private static byte* Allocate(int bytes, bool isNew = true)
    {
        using (NativeHeap.ForAPicture(isNew ? bytes : 0))
            return (byte*)NativeMemory.Alloc((nuint)bytes);
    }
}
