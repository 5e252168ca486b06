using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SendChatMessage() : Operation<SendMessageRequest, NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, ServerType.Chat)
{
    public const int LongestText = 200;

    /// <summary>Who comes and goes is for the server to say: the types from 1 to 6.</summary>
    private const int LastPresenceType = 6;

    protected override NewMessageBroadcast? Answer(SendMessageRequest request, ClientSession client)
    {
        if (client.Server.Chat.SeatOf(client) is not { } seat || request.msg is not { } message || message.type is > 0 and <= LastPresenceType)
            return null;
        if (message.msg is { Length: > LongestText } text)
            message.msg = text[..LongestText];
        message.senderId = seat.User;
        message.time = (ulong)client.Server.Now;
        client.Server.Chat.Say(seat.Room, message);
        return null;
    }
}
