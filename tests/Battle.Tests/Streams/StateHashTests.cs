namespace Gloamcraft.Battle.Tests;

public class StateHashTests
{
    private sealed class Item(int classId = 10, Item? next = null) : IWritableToStream
    {
        public int Written;
        public int ClassId => classId;

        public void WriteToStream(ISerializationStreamWriter writer)
        {
            Written++;
            if (next != null)
                writer.Write(next);
        }
    }

    private static int HashOf(Action<HashCodeStreamWriterZl> write)
    {
        var writer = new HashCodeStreamWriterZl();
        write(writer);
        return writer.CurrentHash;
    }

    public static TheoryData<int, Action<HashCodeStreamWriterZl>> Folds => new()
    {
        { 157612, w => w.Write(5) },
        {
            62571965, w =>
            {
                w.Write(5);
                w.Write(true);
            }
        },
        { 157220, w => w.Write((IWritableToStream?)null) },
        { 157610, w => w.Write(0x0000000100000002) },
        { 1065510825, w => w.Write(1f) },
        { -2147326039, w => w.Write(-0f) },
        { 1072850857, w => w.Write(1.0) },
        { 223145, w => w.WriteNFloat(1) },
        { 157672, w => w.Write('A') },
        {
            397, w =>
            {
                w.Write("text");
                w.Write((string?)null);
            }
        },
        { 62570370, w => w.Write(new Item()) },
    };

    [Theory]
    [MemberData(nameof(Folds))]
    public void Values_have_the_known_hashes(int expected, Action<HashCodeStreamWriterZl> write) =>
        Assert.Equal(expected, HashOf(write));

    [Fact]
    public void Object_is_hashed_once_until_the_reset()
    {
        var item = new Item();
        var writer = new HashCodeStreamWriterZl();
        writer.Write(item);
        writer.Write(item);
        Assert.Equal(1, item.Written);
        Assert.Equal(unchecked(62570370 * 397) ^ 1, writer.CurrentHash);
        writer.Reset();
        writer.Write(item);
        Assert.Equal(62570370, writer.CurrentHash);
    }

    [Fact]
    public void Unused_fields_of_cards_and_modifiers_do_not_change_the_hash()
    {
        Assert.Equal(
            HashOf(w => w.WriteSpellDefinition(new SpellDefinition(SpellType.Meteor, 3, 1, 2))),
            HashOf(w => w.WriteSpellDefinition(new SpellDefinition(SpellType.Meteor, 3, 0, 2))));
        Assert.Equal(
            HashOf(w => w.WriteStatModifier(new StatModifier { UseSetBaseTo = true, Absolute = 5 })),
            HashOf(w => w.WriteStatModifier(new StatModifier { UseSetBaseTo = true, InvertValue = true })));
        Assert.NotEqual(
            HashOf(w => w.WriteStatModifier(new StatModifier { RelativeDecrease = 1 })),
            HashOf(w => w.WriteStatModifier(default)));
    }

    [Fact]
    public void Hashing_a_state_again_allocates_nothing()
    {
        var table = new ValuesPerLevel();
        for (var i = 0; i < 100; i++)
            table.rows.Add(new ValueList { Values = [i, i + 1] });
        var writer = new HashCodeStreamWriterZl();
        writer.Write(table);
        var first = writer.CurrentHash;
        Assert.Equal(0, Garbage.Of(() => writer.Write(table), writer.Reset));
        Assert.Equal(first, writer.CurrentHash);
    }
}
