using System.Buffers.Binary;

namespace Gloamcraft.Protocol;

/// <summary>The types of UDP messages. A datagram contains this type and the message, without a frame.</summary>
public static class UdpMessages
{
    /// <summary>The server sends a <see cref="TickFinishedBroadcast"/>.</summary>
    public const byte BattleBroadcast = 1;
    /// <summary>The client sends a <see cref="LastTickAckRequest"/>.</summary>
    public const byte TickACK = 2;
    public const byte SendEmote = 3;
    /// <summary>The client sends a <see cref="UDPPing"/>, which the server returns unchanged.</summary>
    public const byte UdpPing = 4;
    /// <summary>The client sends a <see cref="SaveTickHashRequest"/>.</summary>
    public const byte SaveTickHash = 5;
}

/// <summary>A datagram of the battle connection.</summary>
public sealed class UdpMessage
{
    public const int MESSAGE_CODE_POSITION = 0;
    public const int USER_ID_POSITION = MESSAGE_CODE_POSITION + sizeof(byte);
    public const int SECRET_POSITION = USER_ID_POSITION + sizeof(long);
    public const int PAYLOAD_POSITION = SECRET_POSITION + sizeof(long);

    public readonly byte messageCode;
    public readonly long userId;
    public readonly long secret;
    public readonly byte[] Payload;

    public UdpMessage(byte messageCode, long userId, long secret, byte[] payload)
    {
        this.messageCode = messageCode;
        this.userId = userId;
        this.secret = secret;
        Payload = payload;
    }

    public UdpMessage(ReadOnlySpan<byte> raw)
    {
        if (raw.Length < PAYLOAD_POSITION)
            throw new CodecException($"A datagram of {raw.Length} bytes is too short.");
        messageCode = raw[MESSAGE_CODE_POSITION];
        userId = BinaryPrimitives.ReadInt64BigEndian(raw[USER_ID_POSITION..]);
        secret = BinaryPrimitives.ReadInt64BigEndian(raw[SECRET_POSITION..]);
        Payload = raw[PAYLOAD_POSITION..].ToArray();
    }

    public byte[] ToByteArray()
    {
        var raw = new byte[checked(PAYLOAD_POSITION + Payload.Length)];
        raw[MESSAGE_CODE_POSITION] = messageCode;
        BinaryPrimitives.WriteInt64BigEndian(raw.AsSpan(USER_ID_POSITION), userId);
        BinaryPrimitives.WriteInt64BigEndian(raw.AsSpan(SECRET_POSITION), secret);
        Payload.CopyTo(raw, PAYLOAD_POSITION);
        return raw;
    }
}
