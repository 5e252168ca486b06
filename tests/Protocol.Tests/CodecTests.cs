using System.Linq;
using System.Reflection;

namespace Gloamcraft.Protocol.Tests;

public class CodecTests
{
    private static readonly Serializer Codec = new();
    private static readonly ChatSerializer Chat = new();

    private static string Hex(byte[] bytes) => Convert.ToHexString(bytes);

    private static T Read<T>(string hex) => Codec.Deserialize<T>(Convert.FromHexString(hex));

    /// <summary>Messages that this codec reads or writes differently from the standard.</summary>
    [Theory]
    [InlineData(typeof(SimpleResponse), "0800", "0801")] // An undeclared number is the first member...
    [InlineData(typeof(SimpleResponse), "0802", "")] // ...and a default is left out, also when it was sent.
    [InlineData(typeof(WizardLoginResponse), "0805", "0800")]
    [InlineData(typeof(WizardLoginResponse), "3200", "3200")] // An all-default nested message stays.
    [InlineData(typeof(SimpleResponse), "9806010801", "0801980601")]
    [InlineData(typeof(SaveTickHashRequest), "12021122120133", "1203112233")] // Pieces of bytes belong together.
    [InlineData(typeof(UserWizardInfo), "190000000000000080", "")] // Minus zero is zero.
    [InlineData(typeof(UserWizardInfo), "19000000000000F87F", "19000000000000F87F")]
    [InlineData(typeof(UserInfo), "3A0207003801", "380738003801")] // Packed and single numbers mix; they leave unpacked.
    [InlineData(typeof(GetApprenticeRequest), "1203010217", "100110001017")]
    [InlineData(typeof(WizardLoginResponse), "320208053203120141", "32050805120141")] // Nested messages merge.
    public void Deviations_from_the_protobuf_standard(Type type, string received, string written) =>
        Assert.Equal(written, Hex(Codec.Serialize(Codec.Deserialize(Convert.FromHexString(received), type))));

    [Fact]
    public void Fields_are_written_in_the_shortest_form()
    {
        var user = new UserInfo { userId = 5, name = "abc", rating = 0, opponents = { 7, 0 }, isPayer = true, clanName = null };
        Assert.Equal("0805120361626338073800B80101", Hex(Codec.Serialize(user)));
        Assert.Equal("08FEFFFFFFFFFFFFFFFF01", Hex(Codec.Serialize(new ChestInfo { slot = -2 })));
        Assert.Equal("3000", Hex(Codec.Serialize(new RemoteTick { currentStateConsistent = false })));
        Assert.Equal("1200", Hex(Codec.Serialize(new SaveTickHashRequest { hashCode = [] })));
        Assert.Equal("A00602", Hex(Codec.Serialize(new SocialNetworkLoginInfo { syncAction = SyncAction.DELETE })));
        Assert.Equal("1A001A00", Hex(Codec.Serialize(new OSLoginResponse { availableGameworlds = { new(), new() } })));
    }

    [Fact]
    public void Enumeration_as_a_message_is_written_as_field_1()
    {
        foreach (var type in typeof(Serializer).Assembly.GetTypes().Where(t => t.IsEnum && Codec.GetKeyImpl(t) >= 0))
        {
            foreach (var member in Enum.GetValues(type))
            {
                var bytes = Codec.Serialize(member);
                Assert.Equal(8, bytes[0]);
                Assert.Equal(member, Codec.Deserialize(bytes, type));
            }
        }
        Assert.Equal(ChatMessageType.UndefinedChatMessage, Read<ChatMessageType>("0809"));
        Assert.Equal(PlatformType.PLATFORM_UNKNOWN, Read<PlatformType>("0807"));
    }

    public static TheoryData<object> Unwritable =>
    [
        new GetApprenticeRequest { wizardType = (WizardType)2 },
        new GetApprenticeRequest { allowedWizards = { WizardType.Paladin, (WizardType)2 } },
        new SimpleResponse { status = 0 },
        new GetLightClanInfoRequest { tags = { null! } },
        new WizardLoginResponse { cards = { null! } },
        new List<UserInfo>(),
    ];

    [Theory]
    [MemberData(nameof(Unwritable))]
    public void Invalid_messages_are_not_written(object message) => Assert.Throws<CodecException>(() => Codec.Serialize(message));

    [Theory]
    [InlineData("08")] // No value
    [InlineData("12057A")] // Cut text
    [InlineData("12FFFFFFFF07")] // A text of two gigabytes
    [InlineData("12FFFFFFFFFFFFFFFFFF01")] // A negative length
    [InlineData("0A0161")] // A number as text, where no list stands
    [InlineData("08FFFFFFFFFFFFFFFFFFFF01")] // An eleven-byte number
    [InlineData("980102")] // Neither true nor false
    [InlineData("0001")] // Field 0
    [InlineData("FFFFFFFFFF0100")] // A field number beyond 32 bits
    [InlineData("0C")] // The end of no group
    [InlineData("AB06AC07")] // The end of another group
    [InlineData("AA01050805120541")] // A card that runs out of its wizard
    [InlineData("3A0180")] // A packed number that runs out of its list
    public void Invalid_bytes_are_refused_without_large_allocations(string hex)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<CodecException>(() => Read<UserInfo>(hex));
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 100_000);
    }

    [Fact]
    public void Messages_with_extreme_nesting_or_repetition_are_refused()
    {
        var groups = new byte[1_000_000];
        for (var i = 0; i < groups.Length; i += 2)
        {
            groups[i] = 0xAB;
            groups[i + 1] = 0x06;
        }
        Assert.Throws<CodecException>(() => Codec.Deserialize<UserInfo>(groups));

        var crumbs = new byte[1_500_000];
        for (var i = 0; i < crumbs.Length; i += 3)
        {
            crumbs[i] = 0x12;
            crumbs[i + 1] = 1;
        }
        Assert.Throws<CodecException>(() => Codec.Deserialize<SaveTickHashRequest>(crumbs));
    }

    [Fact]
    public void Chat_fields_store_whether_they_are_set()
    {
        var participant = new Participant();
        Assert.Equal((PresenceStatus.OFFLINE, false), (participant.status, participant.statusSpecified));
        participant.statusSpecified = true;
        Assert.Equal("1003", Hex(Chat.Serialize(participant)));
        participant.status = 0;
        Assert.Throws<CodecException>(() => Chat.Serialize(participant));

        var client = new ChatClientInfo { deviceId = "old" };
        client.deviceIdSpecified = false;
        client.deviceIdSpecified = true;
        Assert.Equal("0A00", Hex(Chat.Serialize(client)));
        client.deviceId = null;
        Assert.False(client.deviceIdSpecified);

        Assert.Equal("0A002000", Hex(Chat.Serialize(new ChatMessage { msg = "", type = 0 })));
        var received = Chat.Deserialize<Participant>([0x10, 7]);
        Assert.Equal((PresenceStatus.AVAILABLE, true), (received.status, received.statusSpecified));
        Assert.Equal("18FFFFFFFFFFFFFFFFFF01", Hex(Chat.Serialize(new SendMessageRequest { originGwId = -1 })));
        Assert.Equal("1000", Hex(new AnalyticsSerializer().Serialize(new Event.IntPair())));
    }

    [Fact]
    public void Messages_do_not_override_ToString_so_that_logs_contain_no_secrets()
    {
        foreach (var type in typeof(IMessage).Assembly.GetTypes().Where(t => t.IsAssignableTo(typeof(IMessage)) && t.IsClass))
        {
            Assert.Equal(
                typeof(object), type.GetMethod("ToString", BindingFlags.Public | BindingFlags.Instance, [])!.DeclaringType);
        }
    }

    [Fact]
    public void Serialisation_allocates_nothing_but_its_result()
    {
        var message = Codec.Deserialize<WizardLoginResponse>(new byte[0]);
        for (var i = 0; i < 50; i++)
            message.cards.Add(new UserCardInfo { spellType = i, level = 3 });
        var length = Codec.Serialize(message).Length;
        Assert.InRange(Garbage.Of(() => Codec.Serialize(message)), length, length + 64);
    }
}
