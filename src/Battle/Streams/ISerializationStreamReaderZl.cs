namespace Gloamcraft.Battle;

/// <summary>Reads what an <see cref="ISerializationStreamWriterZl"/> writes.</summary>
public interface ISerializationStreamReaderZl : ISerializationStreamReader
{
    StatModifier ReadStatModifier();
    GameTime ReadGameTime();
    NVector2 ReadNVector2();
    SpellDefinition ReadSpellDefinition();
    NFloat ReadNFloat();
}
