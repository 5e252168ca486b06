using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>In a transaction, so that each message is either in the history or follows it.</summary>
internal sealed class ChatLogin() : Operation<ChatLoginRequest, ChatLoginResponse>(HandlerCodeChat.CHAT_LOGIN, ServerType.Chat)
{
    protected override ChatLoginResponse? Answer(ChatLoginRequest request, ClientSession client)
    {
        var (server, room) = (client.Server, request.roomId ?? "");
        var isProven = long.TryParse(request.userId, NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            && server.Chat.IsPassword(room, id, request.pass) && server.Chat.SeatOf(client) == null;
        var history = !isProven ? null : server.World.Transact(
            transaction => transaction.Find(id) is { } player && room != "" && player.Info.clanTag == room
                ? server.Chat.Enter(transaction, client, ChatMember.For(player, room))
                : null, client);
        if (history == null)
        {
            // Without an answer that the client takes for a login it stays outside.
            client.AfterAnswer(client.Close);
            return null;
        }
        return new ChatLoginResponse
        {
            history = history,
            settings = new ChatSettings
            {
                maxMsgLengthChars = Limits.SignsOfChatLine,
                maxProtoSizeKBs = 1,
            },
            serverTime = server.Now,
        };
    }
}
