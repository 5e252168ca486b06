/*
 * Checks the binary stream writer and reader against exact bytes and against each other. Written
 * runs an action on a fresh writer and returns the bytes, which the encoding tests compare as hex
 * text. For round trips, Node writes a reference and two lists and reads them back in the same
 * order, while Nodes turns the class id from the stream into an empty Node for the reader to fill.
 * The order of calls in WriteToStream and ReadFromStream must stay equal, because the fields carry
 * no names in the stream.
 */
using System.IO;

namespace Gloamcraft.Base.Tests;

public class BinaryStreamTests
{
    private sealed class Node : IWritableToStream, IReadableFromStream
    {
        public Node? Other;
        public List<int>? Numbers;
        public List<int>? SameNumbers;

        /// <summary>
        /// Must equal the id that Nodes.Instantiate knows, or a written Node can't be created
        /// again.
        /// </summary>
        public int ClassId => 7;

        public void WriteToStream(ISerializationStreamWriter writer)
        {
            writer.Write(Other);
            WriteList(writer, Numbers);
            WriteList(writer, SameNumbers);
        }

        public void ReadFromStream(ISerializationStreamReader reader)
        {
            Other = (Node?)reader.ReadObject();
            ReadList(reader, ref Numbers);
            ReadList(reader, ref SameNumbers);
        }

        private static void WriteList(ISerializationStreamWriter writer, List<int>? list)
        {
            // BeginList is false when no elements should follow, as for null or for a list that
            // was already written, whose elements must not appear twice. EndList is called in
            // either case.
            if (writer.BeginList(list))
            {
                foreach (var number in list!)
                    writer.Write(number);
            }
            writer.EndList();
        }

        private static void ReadList(ISerializationStreamReader reader, ref List<int>? list)
        {
            // ReadList sets the list and returns how many elements still have to be read. That is
            // 0 for null and for a list that was read before, so a shared list isn't filled twice.
            for (var left = reader.ReadList(ref list); left > 0; left--)
                list!.Add(reader.ReadInt32());
        }
    }

    private sealed class Nodes : SerializationClassInstantiator
    {
        public override void Instantiate(int classID, out IReadableFromStream? returnedClass) =>
            returnedClass = classID == 7 ? new Node() : null;
    }

    private static byte[] Written(Action<BinarySerializationStreamWriter> write)
    {
        var stream = new MemoryStream();
        using (var writer = new BinarySerializationStreamWriter(stream))
            write(writer);
        // The bytes are taken after the writer is disposed, so nothing is left in a buffer.
        // MemoryStream.ToArray works even on a closed stream.
        return stream.ToArray();
    }

    /// <summary>
    /// Numbers are little-endian, so 0x0000000100000002 starts with 02. Characters are UTF-8, and a
    /// text starts with its length in bytes: "éa" has 3. Colour channels are clamped to 0..1 and
    /// cut to bytes, so 0.5 gives 127.5 and then 7F. A null object is number 0; an empty list is
    /// its number 1 followed by the count 0.
    /// </summary>
    public static TheoryData<string, Action<BinarySerializationStreamWriter>> Encodings => new()
    {
        { "FFFFFFFF", w => w.Write(-1) },
        { "0200000001000000", w => w.Write(0x0000000100000002) },
        { "0000803F", w => w.Write(1f) },
        { "01", w => w.Write(true) },
        { "C3A9", w => w.Write('é') },
        { "E282AC", w => w.Write('€') },
        { "03C3A961", w => w.Write("éa") },
        { "FF007FFF", w => w.WriteColor(new Color(1.5f, -0.2f, 0.5f, 1)) },
        { "00000000", w => w.Write((IWritableToStream?)null) },
        { "0100000000000000", w => w.BeginList(new List<int>()) },
    };

    [Theory]
    [MemberData(nameof(Encodings))]
    public void Values_are_written_as_the_expected_bytes(string expected, Action<BinarySerializationStreamWriter> write) =>
        Assert.Equal(expected, Convert.ToHexString(Written(write)));

    [Fact]
    public void Length_of_a_long_text_takes_two_bytes()
    {
        var bytes = Written(w => w.Write(new string('a', 200)));
        // The length is stored in groups of 7 bits, lowest first, with the top bit set if more
        // follow: 200 is 72 + 128, so 0x48 | 0x80 = 0xC8, then 1.
        Assert.Equal([0xC8, 0x01], bytes[..2]);
        Assert.Equal(202, bytes.Length);
    }

    [Fact]
    public void Cyclic_references_and_shared_lists_are_restored()
    {
        var a = new Node { Numbers = [4, 5], Other = new Node() };
        a.SameNumbers = a.Numbers;
        // Closes the cycle. The reader can restore it only if it registers a node before reading
        // the node's fields, since the inner node refers to the outer one while that is still
        // being filled.
        a.Other.Other = a;
        var bytes = Written(w => w.Write(a));
        using var reader = new BinarySerializationStreamReader(new MemoryStream(bytes), new Nodes());

        var read = (Node)reader.ReadObject()!;

        Assert.Same(read, read.Other!.Other);
        Assert.Equal([4, 5], read.Numbers!);
        Assert.Same(read.Numbers, read.SameNumbers);
        Assert.Null(read.Other.Numbers);
    }

    [Fact]
    public void Object_numbers_restart_with_each_output_and_the_stream_stays_open()
    {
        var writer = new BinarySerializationStreamWriter();
        // Without an output the writer refuses to write.
        Assert.Throws<InvalidOperationException>(() => writer.Write(1));
        var node = new Node();
        for (var i = 0; i < 2; i++)
        {
            var stream = new MemoryStream();
            writer.SetOutput(stream);
            writer.Write(node);
            // Dispose ends the current output only: a second call does nothing harmful, and
            // SetOutput makes the writer usable again in the next round.
            writer.Dispose();
            writer.Dispose();
            Assert.Equal(1, stream.ToArray()[0]);
            Assert.True(stream.CanWrite);
        }
    }

    /// <summary>
    /// The first stream holds object number 1 and class id 9, for which Nodes creates nothing. The
    /// second ends in the middle of the number. EndOfStreamException also derives from
    /// SystemException, so the assertion accepts it.
    /// </summary>
    [Theory]
    [InlineData("0100000009000000")]
    [InlineData("0100")]
    public void Damaged_stream_throws(string bytes)
    {
        using var reader = new BinarySerializationStreamReader(new MemoryStream(Convert.FromHexString(bytes)), new Nodes());
        Assert.ThrowsAny<SystemException>(() => reader.ReadObject());
    }

    [Fact]
    public void BetterBinaryWriter_uses_the_same_encodings()
    {
        var stream = new MemoryStream();
        using (var writer = new BetterBinaryWriter(stream))
        {
            writer.Write("é");
            writer.Write(1.5m);
            writer.Write(new[] { 'a', 'é', 'b' }, 1, 2);
        }
        // The decimal 1.5 is stored as the integer 15 in 12 bytes, then 4 bytes of flags with the
        // scale 1. The array call starts at index 1 and takes 2 characters, so 'a' is missing.
        Assert.Equal("02C3A9" + "0F000000000000000000000000000100" + "C3A962", Convert.ToHexString(stream.ToArray()));
    }
}
