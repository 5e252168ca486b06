using System.Linq;

namespace Gloamcraft.Protocol.Tests;

public class FrameTests
{
    [Theory]
    [InlineData(24, 5, "010203", "0000000A00000000050018010203")]
    [InlineData(-32002, -1, "", "0000000700FFFFFFFF82FE")]
    public void Frames_are_packed_and_unpacked(int code, int transaction, string payload, string frame)
    {
        var packed = ProtocolParser.Pack(0, transaction, code, Convert.FromHexString(payload));
        Assert.Equal(frame, Convert.ToHexString(packed));
        var parser = new ProtocolParser();
        // Send two and a half frames byte by byte. Each frame must be complete with its last byte.
        var stream = packed.Concat(packed).Concat(packed.Take(packed.Length / 2)).ToArray();
        for (var i = 0; i < stream.Length; i++)
        {
            parser.AppendBytes(stream.AsSpan(i, 1));
            var message = parser.Unpack();
            Assert.Equal((i + 1) % packed.Length == 0, message != null);
            if (message != null)
            {
                Assert.Equal(
                    (code, transaction, payload, true),
                    (message.HandlerCode, message.TransactionId, Convert.ToHexString(message.Payload!), message.TimeoutEnabled));
            }
        }
    }

    [Fact]
    public void Many_frames_in_random_pieces_keep_their_order()
    {
        var random = new Random(4);
        var stream =
            Enumerable.Range(0, 2000).SelectMany(i => ProtocolParser.Pack(2, i, i % 100, new byte[random.Next(300)])).ToArray();
        var parser = new ProtocolParser();
        var expected = 0;
        for (var at = 0; at < stream.Length;)
        {
            var piece = Math.Min(random.Next(4000), stream.Length - at);
            parser.AppendBytes(stream.AsSpan(at, piece));
            at += piece;
            while (parser.Unpack() is { } message)
                Assert.Equal(expected++, message.TransactionId);
        }
        Assert.Equal(2000, expected);
    }

    [Theory]
    [InlineData(6)]
    [InlineData(-1)]
    [InlineData(int.MinValue)]
    public void Invalid_frame_length_throws(int length)
    {
        var frame = ProtocolParser.Pack(0, 1, 1, null);
        ProtocolParser.EncodeHeaderField(length, frame, 0, 4);
        var parser = new ProtocolParser();
        parser.AppendBytes(frame);
        Assert.Throws<CodecException>(parser.Unpack);
    }

    [Fact]
    public void Text_of_a_frame_does_not_contain_its_payload() =>
        Assert.Contains("Payload=System.Byte[],", new Message { Payload = [1, 2, 3] }.ToString());

    [Fact]
    public void Datagrams_are_packed_and_unpacked()
    {
        var raw = new UdpMessage(UdpMessages.TickACK, 1, -2, [7]).ToByteArray();
        Assert.Equal("020000000000000001FFFFFFFFFFFFFFFE07", Convert.ToHexString(raw));
        var read = new UdpMessage(raw);
        Assert.Equal(
            (UdpMessages.TickACK, 1L, -2L, (byte)7), (read.messageCode, read.userId, read.secret, read.Payload.Single()));
        Assert.Throws<CodecException>(() => new UdpMessage(raw.AsSpan(0, 16)));
    }

    [Fact]
    public void Handler_codes_have_their_message_types()
    {
        Assert.Equal(typeof(LiveEventState), HandlerTypes.FromHandlerCode(86));
        Assert.Equal(typeof(TickFinishedBroadcast), HandlerTypes.FromHandlerCode(MessageCodeZL.TICK_BROADCAST));
        Assert.Equal(typeof(SaveDeckRequest), HandlerTypes.RequestFromHandlerCode(Handlers.SaveLiveEventDeckHandler.Code));
        Assert.Equal(
            "Could not find Type for handler code -1003",
            Assert.Throws<ArgumentException>(() => HandlerTypes.FromHandlerCode(-1003)).Message);
        Assert.Throws<ArgumentException>(() => new UnicastDefinition<Wallet>(MessageCodeZL.SAVE_DECK, ServerType.Gameworld));
        Assert.Equal(typeof(SimpleResponse), HandlerTypes.FromHandlerCode(MessageCodeZL.SAVE_DECK));

        int[] losable = [0, 1, -1001, -1002, -1003, -1006, 3001, 3003, 3005, 3006, 3007];
        Assert.Equal(losable.Order(), Enumerable.Range(-33000, 66000).Where(HandlerCode.CanBeLost));
        Assert.True(HandlerCode.IsDefined(Handlers.BuyGold.Code));
        Assert.False(HandlerCode.IsDefined(HandlerCode.LINK_REQUEST));
    }
}
