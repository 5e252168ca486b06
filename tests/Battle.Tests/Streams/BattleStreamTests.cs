/*
 * These tests cover the writers and readers that turn battle objects and records into JSON, binary
 * data or a hash. Some compare exact text or byte counts, others write to a memory stream and read
 * it back through an instantiator, which creates an object from its class id. The ids are checked
 * against the tables in the source folder, so the repository has to be present when the tests run.
 */
using System.IO;
using System.Linq;
using System.Text;

namespace Gloamcraft.Battle.Tests;

public class BattleStreamTests
{
    /// <summary>
    /// Uses values that are exact in fixed-point numbers with 16 binary places, so the dump can be
    /// predicted: 1.5 becomes 98304, 2 becomes 131072 and 0.5 becomes 32768.
    /// </summary>
    private static PositionBattleObject SomeObject()
    {
        var item = new PositionBattleObject
        {
            TimeSinceInitialization = 1.5f,
            Owner = CreepOwner.LeftPlayer,
            Position = new NVector2(2, new Lane(null!, NFloat.Half)),
        };
        // Sets the instanceId that the expected text contains, so it does not depend on how many
        // objects exist already.
        item.OverrideID(7);
        return item;
    }

    /// <summary>
    /// The text is taken only after the writer is disposed, so anything written at its closing is
    /// included.
    /// </summary>
    private static string Dump(IWritableToStream value, bool pretty)
    {
        var text = new StringBuilder();
        using (var writer = new JsonSerializationStreamWriterZl(text))
        {
            writer.Writer.PrettyPrint = pretty;
            writer.Write(value);
        }
        return text.ToString();
    }

    [Fact]
    public void Dump_of_a_battle_object_has_the_exact_text()
    {
        // Numbers appear as their raw fixed-point values, and a missing parent as a reference to
        // #null. The literal is broken only for reading, and its line ends are removed before the
        // comparison.
        Assert.Equal(
            """
            {"Ref_id":"!0","ClassType":"Vorhale.Zell.Battle.Logic.PositionBattleObject","isActive":true,"isFirstActDone":false,
            "TimeSinceInitialization":98304,"Owner":1,"instanceId":7,"Parent":{"Ref_id":"#null"},"TimeSinceDeath":0,
            "Position":{"x":131072,"y":32768}}
            """.ReplaceLineEndings(""),
            Dump(SomeObject(), pretty: false));
        // The pretty form starts with an empty line and pads some names with spaces, and both
        // belong to the expected text. The line ends are set to \n, so the way this source is
        // stored does not matter.
        Assert.Equal(
            """

            {
                "Ref_id" : "!0",
                "ClassType" : "Vorhale.Zell.Battle.Logic.PositionBattleObject",
                "isActive"  : true,
                "isFirstActDone" : false,
                "TimeSinceInitialization" : 98304,
                "Owner"                   : 1,
                "instanceId"              : 7,
                "Parent"                  : {
                    "Ref_id" : "#null"
                },
                "TimeSinceDeath"          : 0,
                "Position"                : {
                    "x" : 131072,
                    "y" : 32768
                }
            }
            """.ReplaceLineEndings("\n"), Dump(SomeObject(), pretty: true));
    }

    /// <summary>
    /// Packing a second record under the name A adds an entry and does not replace the first, so
    /// three are read back. The record packed under A and B must come back as one object, not as
    /// two equal copies.
    /// </summary>
    [Fact]
    public void Record_survives_serialisation()
    {
        var record = new GeneralBattleSettings { MeleeAttackRange = 1.25f };
        var pack = new ResourceSystemImmitation();
        pack.PackSettings("A", new SerializableSettings());
        pack.PackSettings("A", record);
        pack.PackSettings("B", record);

        var stream = new MemoryStream();
        using (var writer = new BinarySerializationStreamWriterZl())
        {
            writer.SetOutput(stream);
            writer.Write(pack);
        }
        // The stream is still usable after the writer is disposed, so it can be rewound and read.
        stream.Position = 0;
        var read = (ResourceSystemImmitation)new BinarySerializationStreamReaderZl(stream, new ServerSettingsInstantiator())
            .ReadObject()!;

        var copy = Assert.IsType<GeneralBattleSettings>(read.GetSettings("B"));
        Assert.Equal<NFloat>(1.25f, copy.MeleeAttackRange);
        Assert.Same(read.PackedSettings![1], read.PackedSettings[2]);
        Assert.IsType<SerializableSettings>(read.PackedSettings[0]);
    }

    /// <summary>
    /// A modifier that sets the base stores only that value, and any other stores the three amounts
    /// without SetBaseTo. Values that do not apply are lost, so the modifiers read back differ from
    /// those written.
    /// </summary>
    [Fact]
    public void Unused_fields_of_a_stat_modifier_are_not_serialised()
    {
        var stream = new MemoryStream();
        using (var writer = new BinarySerializationStreamWriterZl())
        {
            writer.SetOutput(stream);
            writer.WriteStatModifier(new StatModifier { UseSetBaseTo = true, SetBaseTo = 3, Absolute = 5, InvertValue = true });
            writer.WriteStatModifier(new StatModifier { Absolute = 1, RelativeToBase = 2, RelativeDecrease = 3, SetBaseTo = 4 });
            // A raw value that does not fit into 32 bits, to show that all 64 are kept.
            writer.WriteNFloat(NFloat.CreateFromRawValue(1L << 40));
        }
        // One byte and one number of 8 bytes, then one byte and three numbers, then a single
        // number.
        Assert.Equal(9 + 25 + 8, stream.Position);
        stream.Position = 0;
        var reader = new BinarySerializationStreamReaderZl(stream, new ServerSettingsInstantiator());
        Assert.Equal(new StatModifier { UseSetBaseTo = true, SetBaseTo = 3 }, reader.ReadStatModifier());
        Assert.Equal(new StatModifier { Absolute = 1, RelativeToBase = 2, RelativeDecrease = 3 }, reader.ReadStatModifier());
        Assert.Equal(1L << 40, reader.ReadNFloat().RawIntRepresentation);
    }

    /// <summary>
    /// The record needs a more specific writer than the one given. The conversion must fail before
    /// the first byte, so that no half-written record is left in the stream.
    /// </summary>
    [Fact]
    public void Unsuitable_stream_writer_is_refused_before_anything_is_written()
    {
        var stream = new MemoryStream();
        Assert.Throws<InvalidCastException>(() =>
            new GeneralBattleSettings().WriteToStream(new BinarySerializationStreamWriter(stream)));
        Assert.Equal(0, stream.Length);
    }

    /// <summary>
    /// Pairs each instantiator with the table that lists its ids.
    /// </summary>
    public static TheoryData<SerializationClassInstantiator, string> Instantiators => new()
    {
        { new SerializationClassInstnatiatorImpl(), "BattleObjects.ids" },
        { new ServerSettingsInstantiator(), "Records.ids" },
    };

    [Theory]
    [MemberData(nameof(Instantiators))]
    public void Every_object_reports_the_class_id_that_creates_it(SerializationClassInstantiator instantiator, string table)
    {
        // Takes the highest id of the table. Lines that do not begin with a number count as 0.
        var last = File.ReadLines(Path.Combine(Repository.Root, "src/Battle/Streams", table))
            .Max(line => int.TryParse(line.Split(' ')[0], out var id) ? id : 0);
        Assert.Null(instantiator.InstantiateForId(0));
        // Ids start at 2 and 0 stands for null, so these lie just outside the valid range on both
        // sides. The message must end with the refused id.
        foreach (var unsupported in new[] { -1, 1, last + 1 })
        {
            Assert.EndsWith(
                ": " + unsupported,
                Assert.Throws<IndexOutOfRangeException>(() => instantiator.InstantiateForId(unsupported)).Message);
        }

        for (var id = 2; id <= last; id++)
        {
            // Skips ids that give null or an object that cannot write itself, since those have no
            // ClassId to compare.
            if (instantiator.InstantiateForId(id) is IWritableToStream made)
                Assert.Equal(id, made.ClassId);
        }
    }

    [Fact]
    public void Every_class_id_of_a_record_can_be_instantiated()
    {
        // Lines with a third word are classes that cannot be created.
        var numbers = File.ReadLines(Path.Combine(Repository.Root, "src/Battle/Streams/Records.ids"))
            .Select(line => line.Split(' ') is [var number, _] && int.TryParse(number, out var id) ? id : 0)
            .Where(id => id > 0).ToList();
        var instantiator = new ServerSettingsInstantiator();
        // Assert.All passes on an empty list, so a table that is misread must be caught here
        // first.
        Assert.True(numbers.Count > 200);
        Assert.All(numbers, id => Assert.NotNull(instantiator.InstantiateForId(id)));
    }

    [Fact]
    public void Class_id_of_fixed_point_numbers_creates_zero() =>
        Assert.Equal(NFloat.Zero, new SerializationClassInstnatiatorImpl().InstantiateForId(123));

    /// <summary>
    /// A battle is run for 5 seconds to give it some state, then hashed twice without a change
    /// between. The hash must be the same, and the second writing must allocate nothing. After one
    /// more tick it has to differ.
    /// </summary>
    [Fact]
    public void The_state_of_a_whole_battle_is_hashed_without_allocating()
    {
        var simulator = TestBattle.WithWizards();
        for (var lane = -1; lane <= 1; lane++)
        {
            simulator.Place(UnitType.Melee, CreepOwner.LeftPlayer, -3, lane);
            simulator.Place(UnitType.Ranged, CreepOwner.RightPlayer, 3, lane);
        }
        simulator.Run(100);
        var writer = new HashCodeStreamWriterZl();
        // This first writing is not measured, so anything that is allocated only once does not
        // count.
        writer.Write(simulator.Controller);
        var first = writer.CurrentHash;
        Assert.Equal(0, Garbage.Of(() => writer.Write(simulator.Controller), writer.Reset));
        Assert.Equal(first, writer.CurrentHash);
        simulator.Run();
        // The writer goes on from its previous hash unless it is reset.
        writer.Reset();
        writer.Write(simulator.Controller);
        Assert.NotEqual(first, writer.CurrentHash);
        // Only the beginning is compared, which is enough to show that a whole battle can be
        // written as JSON too.
        Assert.StartsWith(
            """{"Ref_id":"!0","ClassType":"Vorhale.Zell.Battle.Logic.BattleLogicController","allBattleObjects":{""",
            Dump(simulator.Controller, pretty: false));
    }
}
