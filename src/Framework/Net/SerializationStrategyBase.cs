using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// A strategy over one codec, which has no state: sessions and the datagram channel may share a strategy across threads.
/// </summary>
public abstract class SerializationStrategyBase(MessageCodec codec, string tag) : ISerializationStrategy
{
    private readonly NLogger logger = new(tag);

    /// <summary>What the reports of faults call a message.</summary>
    protected virtual string MessageNoun => "message";

    public abstract Type? FromHandlerCode(int handlerCode);

    /// <summary>A message that cannot be written is reported and goes out empty.</summary>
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
