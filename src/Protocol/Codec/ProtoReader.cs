using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Gloamcraft.Protocol;

/// <summary>
/// Reads messages out of bytes that nobody has checked. No length is believed before the bytes behind it are there.
/// The position travels through the generated code as a local variable. Only copies of it are passed on by reference, so
/// that it can stay in a register.
/// </summary>
public ref struct ProtoReader
{
    private const int DeepestNesting = 100;
    private const int JoinsAllowed = 16;

    private readonly ReadOnlySpan<byte> data;
    private int depth;
    private long joined;

    public ProtoReader(ReadOnlySpan<byte> data)
    {
        this.data = data;
        End = data.Length;
    }

    /// <summary>Where the current message begins.</summary>
    internal int Position;

    /// <summary>Where the current message ends.</summary>
    internal int End;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly byte At(int position) => Unsafe.Add(ref MemoryMarshal.GetReference(data), (nint)(uint)position);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly uint Key(ref int position)
    {
        uint first = At(position);
        if (first < 0x80)
        {
            position++;
            return first;
        }
        if (position + 1 < End && At(position + 1) < 0x80)
        {
            position += 2;
            return first & 0x7F | (uint)At(position - 1) << 7;
        }
        var at = position;
        var key = LongKey(ref at);
        position = at;
        return key;
    }

    private readonly uint LongKey(ref int position)
    {
        var key = Varint(ref position);
        if (key > uint.MaxValue)
            CodecException.Malformed("A field number is too large.");
        return (uint)key;
    }

    /// <summary>Whether the next field has the same key; if so it is passed over.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly bool Again(ref int position, uint key)
    {
        if (position >= End)
            return false;
        var next = position;
        if (Key(ref next) != key)
            return false;
        position = next;
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly ulong UInt64(ref int position)
    {
        if (position < End && At(position) < 0x80)
            return At(position++);
        var at = position;
        var value = Varint(ref at);
        position = at;
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly long Int64(ref int position) => (long)UInt64(ref position);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly int Int32(ref int position) => (int)UInt64(ref position);

    private readonly ulong Varint(ref int position)
    {
        ulong value = 0;
        for (var shift = 0; shift < 70; shift += 7)
        {
            if (position >= End)
                CodecException.CutShort();
            ulong next = At(position++);
            value |= (next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        CodecException.Malformed("A number is longer than ten bytes.");
        return 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly bool Bool(ref int position)
    {
        var value = UInt64(ref position);
        if (value > 1)
            CodecException.Malformed("A truth value is neither 0 nor 1.");
        return value != 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly float Float(ref int position) => BinaryPrimitives.ReadSingleLittleEndian(Take(ref position, 4));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly double Double(ref int position) => BinaryPrimitives.ReadDoubleLittleEndian(Take(ref position, 8));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal readonly string String(ref int position)
    {
        var length = Length(ref position);
        return length == 0 ? "" : Encoding.UTF8.GetString(Take(ref position, length));
    }

    /// <summary>Bytes that arrive in several pieces belong together.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal byte[] Bytes(ref int position, byte[]? before) => Join(before, Take(ref position, Length(ref position)));

    private byte[] Join(byte[]? before, scoped ReadOnlySpan<byte> piece)
    {
        if (before == null || before.Length == 0)
            return piece.ToArray();
        // Joining copies what is there already; thousands of crumbs would keep a server busy for minutes.
        joined += before.Length;
        if (joined > (long)JoinsAllowed * data.Length)
            CodecException.Malformed("A value arrives in too many pieces.");
        var all = new byte[before.Length + piece.Length];
        before.CopyTo(all, 0);
        piece.CopyTo(all.AsSpan(before.Length));
        return all;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly int Length(ref int position)
    {
        var length = UInt64(ref position);
        if (length > (ulong)(End - position))
            CodecException.CutShort();
        return (int)length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private readonly ReadOnlySpan<byte> Take(ref int position, int length)
    {
        if (length > End - position)
            CodecException.CutShort();
        var taken = data.Slice(position, length);
        position += length;
        return taken;
    }

    /// <summary>Confines reading to the nested message that follows. Gives the end of the outer one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Enter(ref int position)
    {
        var outer = End;
        var length = Length(ref position);
        if (++depth > DeepestNesting)
            CodecException.Malformed("Messages are nested too deeply.");
        Position = position;
        End = position + length;
        return outer;
    }

    /// <summary>Goes on behind the nested message.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal int Leave(int outer)
    {
        depth--;
        var position = End;
        End = outer;
        return position;
    }

    /// <summary>How many length-prefixed values with this key follow one another, the current one included.</summary>
    internal readonly int Run(int position, uint key)
    {
        var count = 0;
        do
        {
            var length = Length(ref position);
            position += length;
            count++;
        }
        while (Again(ref position, key));
        return count;
    }

    /// <summary>How many numbers a packed run holds, if they are variable in length.</summary>
    internal readonly int Packed(int position)
    {
        var count = 0;
        foreach (var next in data.Slice(position, End - position))
        {
            if (next < 0x80)
                count++;
        }
        return count;
    }

    /// <summary>Keeps a field that the message's type does not declare.</summary>
    internal readonly int Keep(int start, int position, uint key, IMessage message)
    {
        if (key < 8)
            CodecException.Malformed("A field has the number 0.");
        Skip(ref position, key);
        message.GetExtensionObject(true)!.Append(data[start..position]);
        return position;
    }

    private readonly void Skip(ref int position, uint key)
    {
        switch (key & 7)
        {
            case 0:
                UInt64(ref position);
                break;
            case 1:
                Take(ref position, 8);
                break;
            case 2:
                Take(ref position, Length(ref position));
                break;
            case 3:
                SkipGroup(ref position, key);
                break;
            case 5:
                Take(ref position, 4);
                break;
            default:
                CodecException.WrongWireType(key);
                break;
        }
    }

    private readonly void SkipGroup(ref int position, uint key)
    {
        Span<uint> open = stackalloc uint[DeepestNesting];
        open[0] = key;
        for (var count = 1; count > 0;)
        {
            if (position >= End)
                CodecException.CutShort();
            var next = Key(ref position);
            if ((next & 7) == 3)
            {
                if (count == DeepestNesting)
                    CodecException.Malformed("Groups are nested too deeply.");
                open[count++] = next;
            }
            else if ((next & 7) != 4)
                Skip(ref position, next);
            else if (next != open[--count] + 1)
                CodecException.Malformed("A group ends that never began.");
        }
    }

    /// <summary>An enumeration value on its own travels as field 1 of a message.</summary>
    internal readonly int Enumeration(int missing)
    {
        var value = missing;
        for (var position = Position; position < End;)
        {
            var key = Key(ref position);
            if (key == 8)
                value = Int32(ref position);
            else
                Skip(ref position, key);
        }
        return value;
    }
}
