using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The serialisation for the account, game world and battle servers, and for datagrams.</summary>
public sealed class SerializationStrategyZL() : SerializationStrategyBase(new Serializer(), nameof(SerializationStrategyZL))
{
    public override Type FromHandlerCode(int handlerCode) => HandlerTypes.FromHandlerCode(handlerCode);

    public override void Serialize(object? proto, Stream output) => throw new NotImplementedException();

    public override object? Deserialize(byte[] payload, Message message) =>
        Deserialize(payload, FromHandlerCode(message.HandlerCode));

    public object Deserialize(byte[] payload, Type type)
    {
        try
        {
            return Read(payload, type);
        }
        catch (Exception error)
        {
            throw new InvalidDataException(
                $"The message could not be deserialized into a valid protobuf type, bailing. (type = {type.Name})", error);
        }
    }

    public T Deserialize<T>(byte[] payload) where T : class, IMessage => (T)Deserialize(payload, typeof(T));
}
