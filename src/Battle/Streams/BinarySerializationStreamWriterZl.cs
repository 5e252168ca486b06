namespace Gloamcraft.Battle;

/// <summary>Adds the battle's own value types to the binary format.</summary>
public class BinarySerializationStreamWriterZl : BinarySerializationStreamWriter, ISerializationStreamWriterZl
{
    public virtual void WriteStatModifier(in StatModifier value)
    {
        Write(value.UseSetBaseTo);
        if (value.UseSetBaseTo)
        {
            WriteNFloat(value.SetBaseTo);
            return;
        }
        WriteNFloat(value.Absolute);
        WriteNFloat(value.RelativeToBase);
        WriteNFloat(value.RelativeDecrease);
    }

    public virtual void WriteGameTime(GameTime value) => Write(value.Time.Ticks);

    public virtual void WriteNVector2(NVector2 value)
    {
        WriteNFloat(value.x);
        WriteNFloat(value.y);
    }

    public virtual void WriteSpellDefinition(SpellDefinition value)
    {
        Write((int)value.SpellType);
        Write(value.Level);
        Write(value.SubLevel);
        Write(value.Count);
        Write(value.IsNew);
    }

    public virtual void WriteNFloat(NFloat value) => Write(value.RawIntRepresentation);
}
