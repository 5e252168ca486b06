using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>The strategy of the analytics server, which answers to nothing but the question for its clock.</summary>
public sealed class SerializationStrategyAnalytics()
    : SerializationStrategyBase(new AnalyticsSerializer(), nameof(SerializationStrategyAnalytics))
{
    public override Type? FromHandlerCode(int handlerCode) =>
        handlerCode == HandlerCodeAnalytics.TimeStampRequest ? typeof(TimestampSyncResponse) : null;

    public override object? Deserialize(byte[] payload, Message message)
    {
        try
        {
            return Read(payload, FromHandlerCode(message.HandlerCode) ?? throw new ArgumentException("A code without an answer."));
        }
        catch (Exception error)
        {
            int type = (int)ProtocolParser.UnpackMessageType(message.MessageType);
            throw new InvalidDataException(
                $"The message could not be deserialized into a valid protobuf type, bailing. (MT = {type}, HC = {message.HandlerCode})",
                error);
        }
    }
}
