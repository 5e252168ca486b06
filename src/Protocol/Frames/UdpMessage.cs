using System.Buffers.Binary;

namespace Gloamcraft.Protocol;

/// <summary>What a datagram holds; it has no frame and no type besides this.</summary>
public static class UdpMessages
{
    /// <summary>A <see cref="TickFinishedBroadcast"/> from the server.</summary>
    public const byte BattleBroadcast = 1;
    /// <summary>A <see cref="LastTickAckRequest"/> from the client.</summary>
    public const byte TickACK = 2;
    public const byte SendEmote = 3;
    /// <summary>A <see cref="UDPPing"/>, which the server sends back as it is.</summary>
    public const byte UdpPing = 4;
    /// <summary>A <see cref="SaveTickHashRequest"/> from the client.</summary>
    public const byte SaveTickHash = 5;
}

/// <summary>One datagram of the battle channel.</summary>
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
