namespace Gloamcraft.Base;

/// <summary>An object that can be read from a stream.</summary>
public interface IReadableFromStream
{
    void ReadFromStream(ISerializationStreamReader reader);
}
