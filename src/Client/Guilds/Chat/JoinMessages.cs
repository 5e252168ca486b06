using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Members who join one after the other share a row of the chat.</summary>
public static class JoinMessages
{
    /// <summary>A combined row has the time of its last message, and the IDs of all its senders as parameters.</summary>
    public static List<ChatMessage> Combine(List<ChatMessage> messages)
    {
        var rows = new List<ChatMessage>(messages.Count);
        foreach (var message in messages)
        {
            if (rows is [.., var last] && IsJoinOfOther(last) && IsJoinOfOther(message))
                rows[^1] = Join(last, message);
            else
                rows.Add(message);
        }
        return rows;
    }

    /// <summary>The IDs of all who joined, the latest last.</summary>
    public static IReadOnlyList<string> SendersOf(ChatMessage message) =>
        message.parameters.Count > 0 ? message.parameters : [message.senderId ?? ""];

    private static bool IsJoinOfOther(ChatMessage message) => message.type == (int)ChatMessageType.JoinMessage
        && GuildChatModel.UserIdOf(message.senderId) != UserModel.Instance.UserId;

    private static ChatMessage Join(ChatMessage earlier, ChatMessage later)
    {
        var row = new ChatMessage { type = later.type, senderId = later.senderId, time = later.time };
        row.parameters.AddRange(SendersOf(earlier));
        row.parameters.AddRange(SendersOf(later));
        return row;
    }
}
