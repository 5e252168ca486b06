using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SendChatMessage() : Operation<SendMessageRequest, NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, ServerType.Chat)
{
    public const int LongestText = 200;

    /// <summary>A shared battle travels as a parameter.</summary>
    public const int MostKilobytes = 16;

    /// <summary>Who comes and goes is for the server to say: the types from 1 to 6.</summary>
    private const int LastPresenceType = 6;

    protected override NewMessageBroadcast? Answer(SendMessageRequest request, ClientSession client)
    {
        if (client.Server.Chat.SeatOf(client) is not { } seat || request.msg is not { } message || message.type is > 0 and <= LastPresenceType
            || message.parameters.Sum(parameter => parameter.Length) > MostKilobytes * 1024)
            return null;
        if (message.msg is { Length: > LongestText } text)
            message.msg = text[..LongestText];
        message.senderId = seat.User;
        message.time = (ulong)client.Server.Now;
        client.Server.Chat.Say(seat.Room, message);
        return null;
    }
}
