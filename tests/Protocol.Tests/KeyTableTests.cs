using System.Linq;

namespace Gloamcraft.Protocol.Tests;

public class KeyTableTests
{
    public static TheoryData<MessageCodec> Codecs => new(Peers.Codecs);

    [Theory]
    [MemberData(nameof(Codecs))]
    public void Message_types_of_a_codec_have_consecutive_keys(MessageCodec codec)
    {
        var types = TypesOf(codec);
        Assert.NotEmpty(types);
        Assert.Equal(Enumerable.Range(0, types.Count), types.Select(codec.GetKeyImpl));
        Assert.All(types, type => Assert.Equal(type, codec.Deserialize([], type).GetType()));
    }

    [Fact]
    public void Unknown_keys_read_and_write_nothing()
    {
        var codec = new Serializer();
        var writer = new ProtoWriter();
        foreach (var key in (int[])[-1, TypesOf(codec).Count])
        {
            codec.Serialize(key, new SimpleResponse(), writer);
            Assert.Equal(0, writer.Written.Length);
            Assert.Null(codec.Deserialize(key, null, [8, 1]));
        }
        Assert.Equal(-1, codec.GetKeyImpl(typeof(List<UserInfo>)));
        Assert.Throws<CodecException>(() => codec.Serialize(new ChatMessage()));
        Assert.Throws<InvalidCastException>(() => codec.Serialize(0, new SimpleResponse(), writer));
    }

    private static List<Type> TypesOf(MessageCodec codec) =>
        [.. typeof(Serializer).Assembly.GetTypes().Where(type => codec.GetKeyImpl(type) >= 0).OrderBy(codec.GetKeyImpl)];
}
