namespace Gloamcraft.Base;

/// <summary>An object that can write its fields to a stream.</summary>
public interface IWritableToStream
{
    void WriteToStream(ISerializationStreamWriter writer);

    /// <summary>The number that is written before the fields of a new object.</summary>
    int ClassId { get; }
}
