namespace Gloamcraft.Protocol;

/// <summary>Every type of the schema that is not an enumeration.</summary>
public interface IMessage
{
    /// <summary>The fields that arrived with this message and that its type does not declare.</summary>
    UnknownFields? GetExtensionObject(bool createIfMissing);
}
