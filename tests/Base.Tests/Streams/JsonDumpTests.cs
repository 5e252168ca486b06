/*
 * Checks the exact text that the JSON writers produce. Dump runs an action on a
 * JsonSerializationStreamWriter and returns its text, which the tests compare with single values
 * and with a graph of Item objects that refer to each other. The last test uses JsonTextWriter
 * directly, for the layout of pretty-printed text.
 */
using System.Text;

namespace Gloamcraft.Base.Tests;

public class JsonDumpTests
{
    /// <summary>
    /// The dump shows this name as the ClassType, also inside the type name of a list of items.
    /// </summary>
    [StreamName("Game.Item")]
    private sealed class Item : IWritableToStream
    {
        public Item? Next;
        public List<Item>? Items;

        public int ClassId => 2;

        public void WriteToStream(ISerializationStreamWriter writer)
        {
            // The name has to be set before each value, since the writer takes it for the next
            // field it writes.
            writer.NameOfFieldThatWillBeWrittenNext = "Next";
            writer.Write(Next);
            writer.NameOfFieldThatWillBeWrittenNext = "Items";
            if (writer.BeginList(Items))
            {
                foreach (var item in Items!)
                    writer.Write(item);
            }
            writer.EndList();
        }
    }

    private static string Dump(Action<JsonSerializationStreamWriter> write)
    {
        var text = new StringBuilder();
        using (var writer = new JsonSerializationStreamWriter(text))
            write(writer);
        // Read only after the writer is disposed, so that the text is complete.
        return text.ToString();
    }

    /// <summary>
    /// A character is written as its code. Floating-point numbers have 15 significant digits, so
    /// 0.1f shows its float error, and ".0" is added where neither a fraction nor an exponent marks
    /// the number: 1e14 gets it, 1E+15 doesn't. Characters outside ASCII and U+007F are escaped, an
    /// emoji as two surrogates, but the slash isn't. Colour channels are hex texts without leading
    /// zeros, so 10 becomes "a".
    /// </summary>
    public static TheoryData<string, Action<JsonSerializationStreamWriter>> Values => new()
    {
        { "65", w => w.Write('A') },
        { "-9223372036854775808", w => w.Write(long.MinValue) },
        { "1.0", w => w.Write(1f) },
        { "100.0", w => w.Write(100f) },
        { "0.5", w => w.Write(0.5) },
        { "0.100000001490116", w => w.Write(0.1f) },
        { "1E+15", w => w.Write(1e15) },
        { "100000000000000.0", w => w.Write(1e14) },
        { "1E-05", w => w.Write(0.00001) },
        { "0.0001", w => w.Write(0.0001) },
        { "1.23456789012346E+17", w => w.Write(123456789012345678.0) },
        { "null", w => w.Write((string?)null) },
        { """
          "\t\"\u00E9\\/\uD83D\uDE00\u007F"
          """, w => w.Write("\t\"é\\/😀\u007f") },
        { """{"r":"ff","g":"7f","b":"0","a":"a"}""", w => w.WriteColor32(new Color32(255, 127, 0, 10)) },
        { """{"x":1.0,"y":-2.5,"z":0.0}""", w => w.WriteVector3(new Vector3(1, -2.5f, 0)) },
        {
            """{"Ref_id":"#null"}""", w =>
            {
                // A null list is written like a null object, and EndList must still follow.
                w.BeginList<int>(null);
                w.EndList();
            }
        },
        {
            "5", w =>
            {
                // Outside an object there is no field to name, so the name leaves no trace in the
                // text.
                w.NameOfFieldThatWillBeWrittenNext = "outside";
                w.Write(5);
            }
        },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Values_are_written_as_the_expected_text(string expected, Action<JsonSerializationStreamWriter> write) =>
        Assert.Equal(expected, Dump(write));

    [Fact]
    public void Objects_and_lists_are_written_once_and_then_referenced()
    {
        var item = new Item { Items = [] };
        item.Items.Add(item);
        item.Next = new Item { Items = item.Items };
        // "!" gives a new number and "#" refers to one. Objects and lists share one sequence: the
        // item is 0, its Next is 1, and the list first met inside Next is 2. The list's only
        // element is therefore "#0", and the outer Items becomes "#2". The line breaks serve only
        // the literal and are removed.
        Assert.Equal(
            """
            {"Ref_id":"!0","ClassType":"Game.Item","Next":{"Ref_id":"!1","ClassType":"Game.Item","Next":{"Ref_id":"#null"},
            "Items":{"Ref_id":"!2","ClassType":"System.Collections.Generic.List`1[Game.Item]","data":[{"Ref_id":"#0"}]}},
            "Items":{"Ref_id":"#2"}}
            """.ReplaceLineEndings(""),
            Dump(w => w.Write(item)));
    }

    [Fact]
    public void Pretty_printed_text_aligns_its_colons()
    {
        var text = new System.IO.StringWriter();
        var json = new JsonTextWriter(text) { PrettyPrint = true };
        json.WriteObjectStart();
        json.WritePropertyName("ab");
        json.WriteArrayStart();
        json.WriteArrayEnd();
        json.WritePropertyName("long name");
        json.WriteArrayStart();
        json.Write(1);
        json.Write("x");
        json.WriteArrayEnd();
        json.WritePropertyName("c");
        json.Write(true);
        json.WriteObjectEnd();
        // A name is padded to the longest one so far in its object. "ab" comes before "long name"
        // and gets no padding, while "c" gets 8 spaces more to match the 9 characters.
        Assert.Equal(
            "\n{\n    \"ab\" : [\n    ],\n    \"long name\" : [\n        1,\n        \"x\"\n    ],\n    \"c\"         : true\n}",
            text.ToString());
        // The outer object is closed, so the document is complete and takes no second value.
        Assert.Throws<InvalidOperationException>(() => json.Write(1));
    }
}
