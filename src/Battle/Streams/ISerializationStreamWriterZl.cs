namespace Gloamcraft.Battle;

/// <summary>The battle's own kinds of value. Every writer that meets a battle object or a record has them.</summary>
public interface ISerializationStreamWriterZl : ISerializationStreamWriter
{
    void WriteStatModifier(in StatModifier value);
    void WriteGameTime(GameTime value);
    void WriteNVector2(NVector2 value);
    void WriteSpellDefinition(SpellDefinition value);
    void WriteNFloat(NFloat value);
}
