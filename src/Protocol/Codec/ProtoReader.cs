using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Gloamcraft.Protocol;

/// <summary>
/// Reads the values of a message from untrusted data. A length is only used after a check that enough bytes follow. The generated
/// code keeps the position in a local variable. Methods that get it by reference are inlined, so that it can stay in a register.
/// </summary>
internal static class ProtoReader
{
    private const int DeepestGroups = 100;
    /// <summary>The maximum length in bytes of a value that may arrive in pieces of any size.</summary>
    private const int UnlimitedPiecesLength = 1024;
    /// <summary>Beyond that length, each piece must have at least this fraction of the bytes that were already read.</summary>
    private const int PieceDivisor = 16;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static uint Key(ReadOnlySpan<byte> data, ref int position)
    {
        var key = UInt64(data, ref position);
        if (key > uint.MaxValue)
            CodecException.Malformed("A field number is too large.");
        return (uint)key;
    }

    /// <summary>
    /// Returns whether the next field has this key, and skips the key if so. Keys with three or more bytes or an unusual encoding
    /// aren't recognised. They are handled by the message's main loop.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Follows(ReadOnlySpan<byte> data, ref int position, uint key)
    {
        var at = position;
        if (key < 0x80)
        {
            if ((uint)at >= (uint)data.Length || data[at] != key)
                return false;
            position = at + 1;
            return true;
        }
        if (data.Length - at < 2 || BinaryPrimitives.ReadUInt16LittleEndian(data[at..]) != (key & 0x7F | 0x80 | key >> 7 << 8))
            return false;
        position = at + 2;
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ulong UInt64(ReadOnlySpan<byte> data, ref int position)
    {
        var at = position;
        if ((uint)at < (uint)data.Length)
        {
            uint first = data[at];
            if (first < 0x80)
            {
                position = at + 1;
                return first;
            }
            if ((uint)(at + 1) < (uint)data.Length)
            {
                uint second = data[at + 1];
                if (second < 0x80)
                {
                    position = at + 2;
                    return first & 0x7F | second << 7;
                }
            }
        }
        (var value, position) = Varint(data, at);
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Int64(ReadOnlySpan<byte> data, ref int position) => (long)UInt64(data, ref position);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Int32(ReadOnlySpan<byte> data, ref int position) => (int)UInt64(data, ref position);

    private static (ulong Value, int Position) Varint(ReadOnlySpan<byte> data, int position)
    {
        ulong value = 0;
        for (var shift = 0; shift < 70; shift += 7)
        {
            if (position >= data.Length)
                CodecException.CutShort();
            ulong next = data[position++];
            value |= (next & 0x7F) << shift;
            if (next < 0x80)
                return (value, position);
        }
        CodecException.Malformed("A number is longer than ten bytes.");
        return default;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Bool(ReadOnlySpan<byte> data, ref int position)
    {
        var value = UInt64(data, ref position);
        if (value > 1)
            CodecException.Malformed("A truth value is neither 0 nor 1.");
        return value != 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Float(ReadOnlySpan<byte> data, ref int position) =>
        BinaryPrimitives.ReadSingleLittleEndian(Take(data, ref position, 4));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Double(ReadOnlySpan<byte> data, ref int position) =>
        BinaryPrimitives.ReadDoubleLittleEndian(Take(data, ref position, 8));

    /// <summary>Reads a length and returns as many bytes. They contain a nested message, a text or a packed list.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ReadOnlySpan<byte> Inner(ReadOnlySpan<byte> data, ref int position) =>
        Take(data, ref position, UInt64(data, ref position));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ReadOnlySpan<byte> Take(ReadOnlySpan<byte> data, ref int position, ulong length)
    {
        var at = position;
        if (length > (uint)(data.Length - at))
            CodecException.CutShort();
        position = at + (int)length;
        return MemoryMarshal.CreateReadOnlySpan(ref Unsafe.Add(ref MemoryMarshal.GetReference(data), at), (int)length);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static string String(ReadOnlySpan<byte> data, ref int position) => Text(Inner(data, ref position));

    /// <summary>Most texts are plain ASCII, for which the Latin-1 decoder is faster.</summary>
    private static string Text(ReadOnlySpan<byte> bytes) =>
        (Ascii.IsValid(bytes) ? Encoding.Latin1 : Encoding.UTF8).GetString(bytes);

    /// <summary>Reads bytes and appends them to those of the previous pieces.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static byte[] Bytes(ReadOnlySpan<byte> data, ref int position, byte[]? before) =>
        Join(before, Inner(data, ref position));

    private static byte[] Join(byte[]? before, ReadOnlySpan<byte> piece)
    {
        if (before == null || before.Length == 0)
            return piece.ToArray();
        // Each piece copies all bytes before it. Without this limit, thousands of small pieces could keep a server busy for
        // minutes.
        if (before.Length > UnlimitedPiecesLength && before.Length / PieceDivisor > piece.Length)
            CodecException.Malformed("A value arrives in too many pieces.");
        var all = new byte[before.Length + piece.Length];
        before.CopyTo(all, 0);
        piece.CopyTo(all.AsSpan(before.Length));
        return all;
    }

    /// <summary>Counts the consecutive values with this key that begin with a length, including the current one.</summary>
    public static int Run(ReadOnlySpan<byte> data, int position, uint key)
    {
        var count = 0;
        do
        {
            Inner(data, ref position);
            count++;
        }
        while (Follows(data, ref position, key));
        return count;
    }

    /// <summary>Counts the variable-length numbers in a packed list.</summary>
    public static int Packed(ReadOnlySpan<byte> data)
    {
        var count = 0;
        foreach (var next in data)
        {
            if (next < 0x80)
                count++;
        }
        return count;
    }

    /// <summary>Stores a field that the message's type doesn't declare.</summary>
    public static int Keep(ReadOnlySpan<byte> data, int start, int position, uint key, IMessage message)
    {
        if (key < 8)
            CodecException.Malformed("A field has the number 0.");
        Skip(data, ref position, key);
        message.GetExtensionObject(true)!.Append(data[start..position]);
        return position;
    }

    private static void Skip(ReadOnlySpan<byte> data, ref int position, uint key)
    {
        switch (key & 7)
        {
            case 0:
                UInt64(data, ref position);
                break;
            case 1:
                Take(data, ref position, 8);
                break;
            case 2:
                Inner(data, ref position);
                break;
            case 3:
                SkipGroup(data, ref position, key);
                break;
            case 5:
                Take(data, ref position, 4);
                break;
            default:
                CodecException.WrongWireType(key);
                break;
        }
    }

    private static void SkipGroup(ReadOnlySpan<byte> data, ref int position, uint key)
    {
        Span<uint> open = stackalloc uint[DeepestGroups];
        open[0] = key;
        for (var count = 1; count > 0;)
        {
            var next = Key(data, ref position);
            if ((next & 7) == 3)
            {
                if (count == DeepestGroups)
                    CodecException.Malformed("Groups are nested too deeply.");
                open[count++] = next;
            }
            else if ((next & 7) != 4)
            {
                Skip(data, ref position, next);
            }
            else if (next != open[--count] + 1)
            {
                CodecException.Malformed("A group ends that never began.");
            }
        }
    }

    /// <summary>Reads an enumeration value that was sent on its own, as field 1 of a message.</summary>
    public static int Enumeration(ReadOnlySpan<byte> data, int missing)
    {
        var value = missing;
        for (var position = 0; position < data.Length;)
        {
            var key = Key(data, ref position);
            if (key == 8)
                value = Int32(data, ref position);
            else
                Skip(data, ref position, key);
        }
        return value;
    }
}
