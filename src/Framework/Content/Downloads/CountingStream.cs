/*
 * Passes reads on to the source and adds up the returned lengths, so that a reader's progress can
 * be told from Position.
 */
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>Wraps a stream that can't seek, and reports as its position how many bytes were read.</summary>
internal sealed class CountingStream(Stream source) : Stream
{
    private long count;

    public override bool CanRead => true;
    public override bool CanSeek => false;
    public override bool CanWrite => false;
    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => count;
        set => throw new NotSupportedException();
    }

    public override int Read(byte[] buffer, int offset, int length)
    {
        var read = source.Read(buffer, offset, length);
        // The source may return fewer bytes than asked for, so its result counts, not length:
        // reads of 4096 and 100 bytes give 4196, and the 0 at the end adds nothing.
        count += read;
        return read;
    }

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int length) => throw new NotSupportedException();
}
