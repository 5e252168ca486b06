/*
 * Checks the settings records behind a bot's decisions: that a class id creates the right record
 * with its default values, and that a changed record survives the binary stream. Dump turns a
 * record into JSON text, which lets the tests count and compare fields without naming each.
 */
using System.IO;
using System.Linq;
using System.Text;

namespace Gloamcraft.Battle.Tests;

public class BrainRecordTests
{
    private static string Dump(IWritableToStream value)
    {
        var text = new StringBuilder();
        using (var writer = new JsonSerializationStreamWriterZl(text))
            writer.Write(value);
        return text.ToString();
    }

    /// <summary>
    /// Raw values are fixed-point numbers with 16 fraction bits: 65536 is 1, and 58982 is 0.9
    /// rounded. The 10 is a plain integer. Class 66 has no fields of its own, so there is no key to
    /// look up.
    /// </summary>
    [Theory]
    [InlineData(234, 15, "ShoudlWaitForCreepsParam22", 65536)]
    [InlineData(247, 11, "EmptyLaneParam1", 58982)]
    [InlineData(238, 14, "EnemyCloseFactor", 21627)]
    [InlineData(268, 13, "SwarmOfUnistParam1", 42598)]
    [InlineData(269, 7, "GeneralParam", 65602)]
    [InlineData(270, 6, "ReinforceLaneRatio", 43691)]
    [InlineData(277, 9, "EnemyStrongerByParam2", 655)]
    [InlineData(299, 10, "MaxManaParm1", 13107)]
    [InlineData(267, 9, "SecondNumberOfCreepsFactor", 10)]
    [InlineData(66, 0, null, 0)]
    public void Class_id_creates_the_cards_record_with_its_defaults(int classId, int fields, string? key, long raw)
    {
        new ServerSettingsInstantiator().Instantiate(classId, out var made);
        var record = Assert.IsAssignableFrom<SpellBrainSettings>(made);
        Assert.Equal(classId, record.ClassId);
        var dump = System.Text.Json.JsonDocument.Parse(Dump(record)).RootElement;
        // The 2 allows for the entries that the writer adds to an object besides its fields, such
        // as Ref_id and ClassType.
        Assert.Equal(fields + 2, dump.EnumerateObject().Count());
        if (key != null)
            Assert.Equal(raw, dump.GetProperty(key).GetInt64());
    }

    [Fact]
    public void Brain_record_survives_serialisation()
    {
        var brain = Brains.Complete();
        // The two values are changed from their defaults, as a reader that skipped them would
        // otherwise go unnoticed.
        brain.Fortify!.GeneralParam = NFloat.Half;
        brain.ThinkIntervalEnd = 5.5f;
        var stream = new MemoryStream();
        using (var writer = new BinarySerializationStreamWriterZl())
        {
            writer.SetOutput(stream);
            writer.Write(brain);
        }
        // Possible because disposing the writer leaves the stream open.
        stream.Position = 0;
        var read =
            (BrainMechanicsSettings)new BinarySerializationStreamReaderZl(stream, new ServerSettingsInstantiator()).ReadObject()!;
        Assert.Equal(Dump(brain), Dump(read));
        // Checked directly as well, since equal dumps can't show a field that the dump leaves out.
        Assert.Equal(NFloat.Half, read.Fortify!.GeneralParam);
    }
}
