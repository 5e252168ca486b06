using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>A strategy that uses one codec. It has no state, so several threads can use it at the same time.</summary>
public abstract class SerializationStrategyBase(MessageCodec codec, string tag) : ISerializationStrategy
{
    private readonly NLogger logger = new(tag);

    /// <summary>The word for a message in error reports.</summary>
    protected virtual string MessageNoun => "message";

    public abstract Type? FromHandlerCode(int handlerCode);

    /// <summary>Serialises a message. If that fails, the error is reported and the result is empty.</summary>
    public byte[] Serialize(object? proto)
    {
        try
        {
            return codec.Serialize(proto!);
        }
        catch (Exception error) when (error is CodecException or ArgumentException)
        {
            ReportUnwritable(proto, error);
            return [];
        }
    }

    public virtual void Serialize(object? proto, Stream output)
    {
        try
        {
            codec.Serialize(output, proto!);
        }
        catch (Exception error) when (error is CodecException or ArgumentException)
        {
            ReportUnwritable(proto, error);
        }
    }

    public abstract object? Deserialize(byte[] payload, Message message);

    public object DeepClone(object proto) => codec.DeepClone(proto);

    protected object Read(byte[] payload, Type type) => codec.Deserialize(payload, type);

    protected InvalidDataException Unreadable(Message frame, Exception cause) => new(
        $"The {MessageNoun} could not be deserialized into a valid protobuf type, bailing. "
        + $"(MT = {(int)ProtocolParser.UnpackMessageType(frame.MessageType)}, HC = {frame.HandlerCode})", cause);

    private void ReportUnwritable(object? proto, Exception error) => logger.FatalError(
        $"The {MessageNoun} you're trying to send is not of a valid protobuf type {proto?.GetType().Name}", error);
}
