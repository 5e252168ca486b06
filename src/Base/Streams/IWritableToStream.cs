namespace Gloamcraft.Base;

/// <summary>An object that writes itself, field by field, to a stream.</summary>
public interface IWritableToStream
{
    void WriteToStream(ISerializationStreamWriter writer);

    /// <summary>The number written ahead of the fields of a new object.</summary>
    int ClassId { get; }
}
