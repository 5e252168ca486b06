using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>
/// Pixels that will be uploaded to the device. They are initially undefined. They use native memory, because the garbage
/// collector would keep the space of large arrays long after the upload.
/// </summary>
internal sealed unsafe class PaintedPixels(int count) : IDisposable
{
    /// <summary>The fastest settings that still reduce typical pictures to less than a quarter.</summary>
    private const int CompressionQuality = 1, CompressionWindow = 18;

    private readonly Lock gate = new();
    private readonly int size = checked(count * sizeof(Color32));
    private byte* start = Allocate(checked(count * sizeof(Color32)));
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
            var from = new ReadOnlySpan<byte>(start, size);
            var to = new Span<byte>(target, size);
            if (!BrotliEncoder.TryCompress(from, to, out var written, CompressionQuality, CompressionWindow))
            {
                // Such noise does not get smaller.
                NativeMemory.Free(target);
                return;
            }
            NativeMemory.Free(start);
            start = (byte*)NativeMemory.Realloc(target, (nuint)written);
            compressedSize = written;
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
            var target = Allocate(size, isNew: false);
            BrotliDecoder.TryDecompress(new ReadOnlySpan<byte>(start, compressedSize), new Span<byte>(target, size), out _);
            NativeMemory.Free(start);
            start = target;
            compressedSize = 0;
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            NativeMemory.Free(start);
            start = null;
            compressedSize = 0;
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
