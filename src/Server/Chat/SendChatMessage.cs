using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class SendChatMessage()
    : Operation<SendMessageRequest, NewMessageBroadcast>(HandlerCodeChat.SEND_MESSAGE, ServerType.Chat)
{
    public const int LongestText = 200;

    /// <summary>A shared battle travels as a parameter.</summary>
    public const int MostKilobytes = 16;

    /// <summary>All other types are the server's to send: who comes and goes, and all that happens in a guild.</summary>
    private const int PlainText = 0;

    private static readonly ChatSerializer Codec = new();

    protected override NewMessageBroadcast? Answer(SendMessageRequest request, ClientSession client)
    {
        var server = client.Server;
        if (server.Chat.SeatOf(client) is not { } seat || request.msg is not { type: PlainText } said)
            return null;
        // A new message, so that nothing else that came along is kept or passed on.
        var text = said.msg ?? "";
        var message = new ChatMessage
        {
            msg = text[..Math.Min(text.Length, LongestText)],
            senderId = seat.User,
            time = (ulong)server.Now,
            type = PlainText,
        };
        message.parameters.AddRange(said.parameters);
        if (Codec.Serialize(message).Length > MostKilobytes * 1024)
            return null;
        server.World.Transact(transaction =>
        {
            // The sender may have been removed meanwhile.
            if (server.Chat.SeatOf(client) == seat)
                server.Chat.Say(transaction, seat.Room, message);
        });
        return null;
    }
}
