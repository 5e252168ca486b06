using System.IO;

namespace Gloamcraft.Battle;

/// <summary>
/// Reads data written by <see cref="BinarySerializationStreamWriterZl"/>. A current battle must be set, because positions
/// need its lanes.
/// </summary>
public class BinarySerializationStreamReaderZl : BinarySerializationStreamReader, ISerializationStreamReaderZl
{
    public BinarySerializationStreamReaderZl(SerializationClassInstantiator instantiator) : base(instantiator)
    {
    }

    public BinarySerializationStreamReaderZl(Stream input, SerializationClassInstantiator instantiator)
        : base(input, instantiator)
    {
    }

    public virtual StatModifier ReadStatModifier()
    {
        var modifier = new StatModifier { UseSetBaseTo = ReadBoolean() };
        var first = ReadNFloat();
        if (modifier.UseSetBaseTo)
        {
            modifier.SetBaseTo = first;
            return modifier;
        }
        modifier.Absolute = first;
        modifier.RelativeToBase = ReadNFloat();
        modifier.RelativeDecrease = ReadNFloat();
        return modifier;
    }

    public virtual GameTime ReadGameTime() => new(new TimeSpan(ReadInt64()));

    public virtual NVector2 ReadNVector2()
    {
        var x = ReadNFloat();
        return new NVector2(x, ReadNFloat());
    }

    public virtual SpellDefinition ReadSpellDefinition() =>
        new((SpellType)ReadInt32(), ReadInt32(), ReadInt32(), ReadInt32(), ReadBoolean());

    public virtual NFloat ReadNFloat() => NFloat.CreateFromRawValue(ReadInt64());
}
