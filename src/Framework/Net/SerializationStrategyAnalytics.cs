/*
 * Finds the response type by handler code and decodes the payload with the base class, which also
 * does the writing.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>The strategy of the analytics server. The only response that it sends is its time.</summary>
public sealed class SerializationStrategyAnalytics()
    : SerializationStrategyBase(new AnalyticsSerializer(), nameof(SerializationStrategyAnalytics))
{
    public override Type? FromHandlerCode(int handlerCode) =>
        handlerCode == HandlerCodeAnalytics.TimeStampRequest ? typeof(TimestampSyncResponse) : null;

    public override object? Deserialize(byte[] payload, Message message)
    {
        try
        {
            // Throwing inside the try gives a code without a type the same InvalidDataException as
            // a payload that can't be decoded.
            return Read(
                payload, FromHandlerCode(message.HandlerCode) ?? throw new ArgumentException("A code without an answer."));
        }
        catch (Exception error)
        {
            throw Unreadable(message, error);
        }
    }
}
