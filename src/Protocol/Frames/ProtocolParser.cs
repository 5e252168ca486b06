/*
 * Converts between messages and big-endian frames: a length, a type byte, a transaction id, a
 * handler code and the payload. Pack builds a whole frame without any state. For reading, an
 * instance buffers one stream: AppendBytes adds each piece in order of arrival, and Unpack is then
 * called until it returns null, since a piece may complete several frames.
 */
using System.Buffers.Binary;

namespace Gloamcraft.Protocol;

/// <summary>Creates frames, and extracts them from a stream of data that arrives in pieces of any size.</summary>
public sealed class ProtocolParser
{
    public const int MessageLengthLength = 4;
    public const int MessageTypeLength = 1;
    public const int TransactionIdLength = 4;
    public const int HandlerCodeLength = 2;
    /// <summary>The number of header bytes that are included in the length field.</summary>
    public const int DecodedHeaderLength = MessageTypeLength + TransactionIdLength + HandlerCodeLength;
    public const int FullHeaderLength = MessageLengthLength + DecodedHeaderLength;

    /// <summary>
    /// An emptied buffer of more than 65536 bytes is released, so one large frame doesn't hold its
    /// memory.
    /// </summary>
    private const int LargestKept = 1 << 16;

    /// <summary>
    /// The unread bytes lie from start up to, but excluding, end. Bytes outside this range are
    /// leftovers.
    /// </summary>
    private byte[] incoming = [];
    private int start;
    private int end;

    /// <summary>The number of received bytes that don't belong to an unpacked frame yet.</summary>
    public int WaitingBytes => end - start;

    /// <summary>
    /// A null payload gives the same frame as an empty one. The length field doesn't count itself:
    /// 3 bytes of payload give the length 10 in a frame of 14 bytes.
    /// </summary>
    public static byte[] Pack(byte messageType, int transactionId, int handlerCode, byte[]? payload)
    {
        var length = payload?.Length ?? 0;
        var frame = new byte[checked(FullHeaderLength + length)];
        var offset = EncodeHeaderField(DecodedHeaderLength + length, frame, 0, MessageLengthLength);
        offset = EncodeHeaderField(messageType, frame, offset, MessageTypeLength);
        offset = EncodeHeaderField(transactionId, frame, offset, TransactionIdLength);
        offset = EncodeHeaderField(handlerCode, frame, offset, HandlerCodeLength);
        payload?.CopyTo(frame, offset);
        return frame;
    }

    /// <summary>The buffer only grows by the received data, and never by the value of a length field.</summary>
    public void AppendBytes(ReadOnlySpan<byte> bytes)
    {
        var waiting = end - start;
        if (incoming.Length - end < bytes.Length)
        {
            var needed = checked(waiting + bytes.Length);
            // Reuses the buffer only if at most half of it is waiting, so that small pieces don't
            // move a large remainder each time. With 100 bytes of which 40 wait, they move to the
            // front; with 60 waiting, a new buffer of at least 120 is made.
            var target = incoming.Length >= needed && incoming.Length / 2 >= waiting
                ? incoming
                : new byte[Math.Max(needed, (int)Math.Min(waiting * 2L, Array.MaxLength))];
            incoming.AsSpan(start, waiting).CopyTo(target);
            incoming = target;
            start = 0;
            end = waiting;
        }
        bytes.CopyTo(incoming.AsSpan(end));
        end += bytes.Length;
    }

    /// <summary>Returns the next frame, or null when it is incomplete.</summary>
    public Message? Unpack()
    {
        if (end - start < FullHeaderLength)
            return null;
        var length = DecodeHeaderField(incoming, start, MessageLengthLength);
        // This also catches negative lengths. As start hasn't moved, a further call fails in the
        // same way.
        if (length < DecodedHeaderLength)
            throw new CodecException($"A frame cannot have the length {length}.");
        // The subtraction is on the side of the buffer because adding 4 to a huge received length
        // could overflow.
        if (length > end - start - MessageLengthLength)
            return null;
        var offset = start + MessageLengthLength;
        var message = new Message
        {
            MessageType = incoming[offset],
            TransactionId = DecodeHeaderField(incoming, offset + MessageTypeLength, TransactionIdLength),
            HandlerCode = DecodeHeaderField(incoming, offset + MessageTypeLength + TransactionIdLength, HandlerCodeLength),
            Payload = incoming.AsSpan(start + FullHeaderLength, length - DecodedHeaderLength).ToArray(),
        };
        // The payload was copied above, so the message stays intact when later data overwrites
        // these bytes.
        start += MessageLengthLength + length;
        if (start == end)
        {
            start = end = 0;
            if (incoming.Length > LargestKept)
                incoming = [];
        }
        return message;
    }

    /// <summary>
    /// Returns the offset after the field, which lets Pack chain its calls. Higher bits that don't
    /// fit are dropped.
    /// </summary>
    public static int EncodeHeaderField(int value, byte[] destination, int offset, int fieldLength)
    {
        var field = destination.AsSpan(offset);
        switch (fieldLength)
        {
            case 1:
                field[0] = (byte)value;
                break;
            case 2:
                BinaryPrimitives.WriteInt16BigEndian(field, (short)value);
                break;
            case 4:
                BinaryPrimitives.WriteInt32BigEndian(field, value);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(fieldLength));
        }
        return offset + fieldLength;
    }

    /// <summary>
    /// Two bytes are read as signed because handler codes can be negative: FC 17 gives -1001, not
    /// 64535.
    /// </summary>
    public static int DecodeHeaderField(byte[] input, int offset, int fieldLength) => fieldLength switch
    {
        1 => input[offset],
        2 => BinaryPrimitives.ReadInt16BigEndian(input.AsSpan(offset)),
        4 => BinaryPrimitives.ReadInt32BigEndian(input.AsSpan(offset)),
        _ => throw new ArgumentOutOfRangeException(nameof(fieldLength)),
    };

    /// <summary>
    /// Each half has four bits, so type 3 with encryption 1 gives 0x13.
    /// </summary>
    public static byte PackMessageType(EncryptionType encryption, MessageType basic) =>
        (byte)((int)basic & 0x0F | (int)encryption << 4);

    public static MessageType UnpackMessageType(byte packed) => (MessageType)(packed & 0x0F);

    public static EncryptionType UnpackEncryptionType(byte packed) => (EncryptionType)(packed >> 4);
}
