using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SendChatMessage()
    : Operation<SendMessageRequest, NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, ServerType.Chat)
{
    /// <summary>The only message type that clients may send. The server itself sends all others.</summary>
    private const int PlainText = 0;

    protected override NewMessageBroadcast? Answer(SendMessageRequest request, ClientSession client)
    {
        var server = client.Server;
        if (server.Chat.MemberOf(client) is not { } member || request.msg is not { type: PlainText } said)
            return null;
        var text = (said.msg ?? "").Trim().Shorten(Limits.CharactersOfChatLine);
        if (!VisibleText.IsVisible(text))
            return null;
        // Copy only the text, so that no other field of the client's message is stored or forwarded.
        var message = new ChatMessage
        {
            msg = text,
            senderId = member.User,
            time = (ulong)server.Now,
            type = PlainText,
        };
        server.World.Transact(transaction =>
        {
            // The sender may have been removed from the guild in the meantime.
            if (server.Chat.MemberOf(client) == member && transaction.Find(member.Player) is { } speaker
                && transaction.Feature<InteractionLimits>() is var limits && limits.Take(Limits.ChatLines, speaker)
                && limits.Take(Limits.ChatLinesOfAddress, $"{member.Room} {client.Address}"))
            {
                server.Chat.Say(transaction, member.Room, message);
            }
        });
        return null;
    }
}
