namespace Gloamcraft.Battle;

/// <summary>The battle's own value types. Every writer for battle objects or records implements it.</summary>
public interface ISerializationStreamWriterZl : ISerializationStreamWriter
{
    void WriteStatModifier(in StatModifier value);
    void WriteGameTime(GameTime value);
    void WriteNVector2(NVector2 value);
    void WriteSpellDefinition(SpellDefinition value);
    void WriteNFloat(NFloat value);
}
