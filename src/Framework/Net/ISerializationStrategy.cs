using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Converts a session's messages to bytes and back.</summary>
public interface ISerializationStrategy
{
    /// <summary>Returns the type of the message in frames with this code.</summary>
    Type? FromHandlerCode(int handlerCode);

    byte[] Serialize(object? proto);
    void Serialize(object? proto, Stream output);
    object? Deserialize(byte[] payload, Message message);
    object DeepClone(object proto);
}
