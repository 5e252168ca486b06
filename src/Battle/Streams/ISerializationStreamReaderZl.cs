namespace Gloamcraft.Battle;

/// <summary>The counterpart of <see cref="ISerializationStreamWriterZl"/>.</summary>
public partial interface ISerializationStreamReaderZl : ISerializationStreamReader
{
    NVector2 ReadNVector2();
    NFloat ReadNFloat();
}
