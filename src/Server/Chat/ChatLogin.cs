using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChatLogin() : Operation<ChatLoginRequest, ChatLoginResponse>(HandlerCodeChat.CHAT_LOGIN, ServerType.Chat)
{
    private const int LongestAlias = 40;

    protected override ChatLoginResponse? Answer(ChatLoginRequest request, ClientSession client)
    {
        var rooms = client.Server.Chat;
        if (!rooms.IsInvited(request.roomId, request.userId, request.pass))
        {
            // Without an answer that the client takes for a login it stays outside.
            client.AfterAnswer(client.Close);
            return null;
        }
        string alias = request.alias ?? "";
        rooms.Enter(
            client, new ChatSeat(request.roomId!, request.userId!, alias.Length > LongestAlias ? alias[..LongestAlias] : alias));
        return new ChatLoginResponse
        {
            history = rooms.HistoryOf(request.roomId!),
            settings = new ChatSettings
            {
                maxMsgLengthChars = SendChatMessage.LongestText, maxProtoSizeKBs = SendChatMessage.MostKilobytes,
            },
            serverTime = client.Server.Now,
        };
    }
}
