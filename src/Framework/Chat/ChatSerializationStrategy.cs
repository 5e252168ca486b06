/*
 * Chooses by handler code the type that a chat payload is read as, and reads the payload into it.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>The serialization strategy of the chat server.</summary>
public sealed class ChatSerializationStrategy()
    : SerializationStrategyBase(new ChatSerializer(), nameof(ChatSerializationStrategy))
{
    protected override string MessageNoun => "chat message";

    public override Type? FromHandlerCode(int handlerCode) => handlerCode switch
    {
        HandlerCodeChat.CHAT_LOGIN => typeof(ChatLoginResponse),
        HandlerCodeChat.NEW_MESSAGE_BROADCAST => typeof(NewMessageBroadcast),
        HandlerCodeChat.SEND_MESSAGE => null,
        _ => throw new ArgumentException($"Couldn't find Type for chat service handler code {handlerCode}"),
    };

    public override object? Deserialize(byte[] payload, Message message)
    {
        // The type lookup is inside the try too, so an unknown handler code also ends in the
        // exception from Unreadable.
        try
        {
            // SEND_MESSAGE has no type, so its answer becomes null and its payload isn't read.
            return FromHandlerCode(message.HandlerCode) is { } type ? Read(payload, type) : null;
        }
        catch (Exception error)
        {
            throw Unreadable(message, error);
        }
    }
}
