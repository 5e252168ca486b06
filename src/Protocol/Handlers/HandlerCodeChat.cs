namespace Gloamcraft.Protocol;

/// <summary>The codes of the chat server.</summary>
public static class HandlerCodeChat
{
    public const int NEW_MESSAGE_BROADCAST = 2300;
    public const int SEND_MESSAGE = 2310;
    public const int GET_HISTORY = 2312;
    public const int CHAT_LOGIN = 2320;
}
