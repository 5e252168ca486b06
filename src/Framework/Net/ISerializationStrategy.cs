using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Turns a session's messages into payloads and back.</summary>
public interface ISerializationStrategy
{
    /// <summary>What a frame with this code holds.</summary>
    Type? FromHandlerCode(int handlerCode);

    byte[] Serialize(object? proto);
    void Serialize(object? proto, Stream output);
    object? Deserialize(byte[] payload, Message message);
    object DeepClone(object proto);
}
