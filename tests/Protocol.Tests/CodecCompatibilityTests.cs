using System.Linq;
using Google.Protobuf;

namespace Gloamcraft.Protocol.Tests;

public class CodecCompatibilityTests
{
    [Fact]
    public void Codec_reads_and_writes_the_same_bytes_as_the_protobuf_library()
    {
        var random = new Random(1);
        Assert.Equal(
            typeof(IMessage).Assembly.GetTypes().Count(type => type.IsClass && type.IsAssignableTo(typeof(IMessage))),
            Peers.Messages.Count);
        foreach (var (codec, type, peer) in Peers.Messages)
        {
            for (var round = 0; round < 5; round++)
            {
                var theirs = Peers.Fill(peer, random);
                var bytes = theirs.ToByteArray();
                var ours = codec.Deserialize(bytes, type);
                Assert.Null(Peers.Difference(ours, theirs));
                Assert.Equal(Convert.ToHexString(bytes), Convert.ToHexString(codec.Serialize(ours)));
            }
        }
    }

    [Fact]
    public void New_message_has_the_declared_defaults_and_is_written_as_no_bytes()
    {
        foreach (var (codec, type, peer) in Peers.Messages)
        {
            var ours = Activator.CreateInstance(type)!;
            Assert.Null(Peers.Difference(ours, (Google.Protobuf.IMessage)Activator.CreateInstance(peer.ClrType)!));
            if (!peer.Fields.InDeclarationOrder().Any(f => f.IsRequired))
                Assert.Empty(codec.Serialize(ours));
            Assert.Null(
                Peers.Difference(codec.Deserialize([], type), (Google.Protobuf.IMessage)Activator.CreateInstance(peer.ClrType)!));
        }
    }

    [Fact]
    public void Unknown_fields_are_kept_when_a_message_is_written_again()
    {
        var random = new Random(2);
        foreach (var (codec, type, peer) in Peers.Messages)
        {
            var theirs = Peers.Fill(peer, random);
            var known = theirs.ToByteArray();
            // Add the unknown field 4000 in all wire formats, before and after the known fields.
            byte[] before = [0x80, 0xFA, 0x01, 0x96, 0x00, 0x83, 0xFA, 0x01, 0x08, 0x01, 0x84, 0xFA, 0x01];
            byte[] behind = [0x81, 0xFA, 0x01, 1, 2, 3, 4, 5, 6, 7, 8, 0x82, 0xFA, 0x01, 2, 65, 66, 0x85, 0xFA, 0x01, 1, 2, 3, 4];
            var ours = codec.Deserialize([.. before, .. known, .. behind], type);
            Assert.Equal([.. known, .. before, .. behind], codec.Serialize(ours));
        }
    }

    [Fact]
    public void Damaged_bytes_throw_only_CodecException()
    {
        var random = new Random(3);
        foreach (var (codec, type, peer) in Peers.Messages)
        {
            var bytes = Peers.Fill(peer, random, 1).ToByteArray();
            for (var round = 0; round < 200; round++)
            {
                var damaged = bytes[..random.Next(Math.Min(bytes.Length, 2000) + 1)];
                for (var i = random.Next(4); i > 0 && damaged.Length > 0; i--)
                    damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
                try
                {
                    // Every message that can be read must also be writable.
                    codec.Serialize(codec.Deserialize(damaged, type));
                }
                catch (CodecException)
                {
                }
            }
        }
    }
}
