using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Enters a chat room. This happens in a transaction, so that each message is either in the returned history or is pushed
/// afterwards.
/// </summary>
internal sealed class ChatLogin() : Operation<ChatLoginRequest, ChatLoginResponse>(HandlerCodeChat.CHAT_LOGIN, ServerType.Chat)
{
    protected override ChatLoginResponse? Answer(ChatLoginRequest request, ClientSession client)
    {
        var server = client.Server;
        var room = request.roomId ?? "";
        var isProven = long.TryParse(request.userId, NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            && server.Chat.IsPassword(room, id, request.pass) && server.Chat.MemberOf(client) == null;
        var history = !isProven ? null : server.World.Transact(
            transaction => transaction.Find(id) is { } player && room != "" && player.Info.clanTag == room
                ? server.Chat.Enter(transaction, client, ChatMember.For(player, room))
                : null, client);
        if (history == null)
        {
            // The client takes any answer for a successful login. It gets an empty one, and the connection is closed.
            client.AfterAnswer(client.Close);
            return null;
        }
        return new ChatLoginResponse
        {
            history = history,
            settings = new ChatSettings
            {
                maxMsgLengthChars = Limits.CharactersOfChatLine,
                maxProtoSizeKBs = 1,
            },
            serverTime = server.Now,
        };
    }
}
