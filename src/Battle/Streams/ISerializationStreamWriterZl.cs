namespace Gloamcraft.Battle;

/// <summary>The battle's own kinds of value. Every writer that meets a battle object or a record has them.</summary>
public partial interface ISerializationStreamWriterZl : ISerializationStreamWriter
{
    void WriteNVector2(NVector2 value);
    void WriteNFloat(NFloat value);
}
