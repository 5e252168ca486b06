using System.Buffers;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Gloamcraft.Protocol;

/// <summary>
/// Writes messages from the last byte to the first. So the length of a nested message is known when it must be written. The
/// generated code passes the position as an argument, so that it can stay in a register.
/// </summary>
public sealed class ProtoWriter
{
    /// <summary>The number of free bytes that every value of variable length leaves for its key.</summary>
    private const int KeyRoom = 5;
    private const int LargestKept = 1 << 20;

    [ThreadStatic]
    private static ProtoWriter? spare;

    private byte[] buffer = new byte[1024];

    public ProtoWriter() => Position = buffer.Length;

    /// <summary>The index of the first written byte.</summary>
    internal int Position { get; set; }

    public ReadOnlySpan<byte> Written => buffer.AsSpan(Position);

    internal static ProtoWriter Rent()
    {
        var writer = spare ?? new ProtoWriter();
        spare = null;
        writer.Position = writer.buffer.Length;
        return writer;
    }

    internal void Release()
    {
        if (buffer.Length <= LargestKept)
            spare = this;
    }

    /// <summary>Makes sure that the given number of bytes fits. Values with a fixed maximum length depend on it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Reserve(int position, int count) => position >= count ? position : Grow(position, count);

    [MethodImpl(MethodImplOptions.NoInlining)]
    private int Grow(int position, int count)
    {
        var written = buffer.Length - position;
        var larger = new byte[Math.Max(checked(written + count), (int)Math.Min(buffer.Length * 2L, Array.MaxLength))];
        buffer.AsSpan(position).CopyTo(larger.AsSpan(larger.Length - written));
        buffer = larger;
        return larger.Length - written;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ref byte At(int position) => ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(buffer), (nint)(uint)position);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Key(int position, uint key)
    {
        if (key < 0x80)
        {
            At(--position) = (byte)key;
            return position;
        }
        if (key < 0x4000)
        {
            position -= 2;
            Unsafe.WriteUnaligned(ref At(position), (ushort)(key & 0x7F | 0x80 | key >> 7 << 8));
            return position;
        }
        return Varint(position, key);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Int32(int position, int value)
    {
        if ((uint)value >= 0x80)
            return Varint(position, (ulong)(long)value);
        At(--position) = (byte)value;
        return position;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int UInt64(int position, ulong value)
    {
        if (value >= 0x80)
            return Varint(position, value);
        At(--position) = (byte)value;
        return position;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Int64(int position, long value) => UInt64(position, (ulong)value);

    private int Varint(int position, ulong value)
    {
        position -= (70 - BitOperations.LeadingZeroCount(value)) / 7;
        ref var at = ref At(position);
        for (; value >= 0x80; value >>= 7)
        {
            at = (byte)(value | 0x80);
            at = ref Unsafe.Add(ref at, 1);
        }
        at = (byte)value;
        return position;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Bool(int position, bool value)
    {
        At(--position) = value ? (byte)1 : (byte)0;
        return position;
    }

    internal int Float(int position, float value)
    {
        System.Buffers.Binary.BinaryPrimitives.WriteSingleLittleEndian(buffer.AsSpan(position -= 4), value);
        return position;
    }

    internal int Double(int position, double value)
    {
        System.Buffers.Binary.BinaryPrimitives.WriteDoubleLittleEndian(buffer.AsSpan(position -= 8), value);
        return position;
    }

    internal int String(int position, string? value)
    {
        if (value == null)
            CodecException.Missing("text");
        position = Reserve(position, value.Length + 5 + KeyRoom);
        var start = position - value.Length;
        // Most texts are plain ASCII, so the length in bytes is known in advance.
        if (Ascii.FromUtf16(value, buffer.AsSpan(start, value.Length), out _) != OperationStatus.Done)
        {
            var length = Encoding.UTF8.GetByteCount(value);
            position = Reserve(position, checked(length + 5 + KeyRoom));
            start = position - length;
            Encoding.UTF8.GetBytes(value, buffer.AsSpan(start, length));
        }
        return UInt64(start, (ulong)(position - start));
    }

    internal int Bytes(int position, byte[] value)
    {
        position = Reserve(position, checked(value.Length + 5 + KeyRoom)) - value.Length;
        value.CopyTo(buffer.AsSpan(position));
        return UInt64(position, (ulong)value.Length);
    }

    internal int Unknown(int position, UnknownFields? fields)
    {
        if (fields == null)
            return position;
        position = Reserve(position, fields.Length) - fields.Length;
        fields.Bytes.CopyTo(buffer.AsSpan(position));
        return position;
    }

    /// <summary>Returns the number of written bytes. Unlike the position, it doesn't change when the buffer grows.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Size(int position) => buffer.Length - position;

    /// <summary>Writes the length of a nested message before it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Length(int position, int sizeBefore)
    {
        position = Reserve(position, 5 + KeyRoom);
        return UInt64(position, (ulong)(buffer.Length - position - sizeBefore));
    }
}
