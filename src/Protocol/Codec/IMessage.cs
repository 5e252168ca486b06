namespace Gloamcraft.Protocol;

/// <summary>Implemented by all types of the schema except enumerations.</summary>
public interface IMessage
{
    /// <summary>Returns the received fields that the message's type doesn't declare.</summary>
    UnknownFields? GetExtensionObject(bool createIfMissing);
}
