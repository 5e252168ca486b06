using System.Text;

namespace Gloamcraft.Battle;

/// <summary>Writes a dump of the whole state of a battle.</summary>
public class JsonSerializationStreamWriterZl : JsonSerializationStreamWriter, ISerializationStreamWriterZl
{
    public JsonSerializationStreamWriterZl()
    {
    }

    public JsonSerializationStreamWriterZl(StringBuilder builder) : base(builder)
    {
    }

    /// <summary>Gives access to the settings of the JSON output, such as indentation.</summary>
    public JsonTextWriter Writer => Output;

    public virtual void WriteStatModifier(in StatModifier value)
    {
        Output.WriteObjectStart();
        WriteMember("absolute", value.Absolute.RawIntRepresentation);
        WriteMember("relativeToBase", value.RelativeToBase.RawIntRepresentation);
        WriteMember("setBaseTo", value.SetBaseTo.RawIntRepresentation);
        Output.WriteObjectEnd();
    }

    public virtual void WriteGameTime(GameTime value)
    {
        Output.WriteObjectStart();
        WriteMember("value", value.Time.Ticks);
        Output.WriteObjectEnd();
    }

    public virtual void WriteNVector2(NVector2 value)
    {
        Output.WriteObjectStart();
        WriteMember("x", value.x.RawIntRepresentation);
        WriteMember("y", value.y.RawIntRepresentation);
        Output.WriteObjectEnd();
    }

    public virtual void WriteSpellDefinition(SpellDefinition value)
    {
        Output.WriteObjectStart();
        WriteMember("spellType", (int)value.SpellType);
        WriteMember("count", value.Count);
        Output.WriteObjectEnd();
    }

    public virtual void WriteNFloat(NFloat value) => Output.Write(value.RawIntRepresentation);

    private void WriteMember(string name, long value)
    {
        Output.WritePropertyName(name);
        Output.Write(value);
    }
}
