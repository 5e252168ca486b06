namespace Gloamcraft.Base;

/// <summary>An object whose fields can be read back from a stream.</summary>
public interface IReadableFromStream
{
    void ReadFromStream(ISerializationStreamReader reader);
}
