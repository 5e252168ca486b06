namespace Gloamcraft.Battle;

/// <summary>The counterpart of <see cref="ISerializationStreamWriterZl"/>.</summary>
public interface ISerializationStreamReaderZl : ISerializationStreamReader
{
    StatModifier ReadStatModifier();
    GameTime ReadGameTime();
    NVector2 ReadNVector2();
    SpellDefinition ReadSpellDefinition();
    NFloat ReadNFloat();
}
