using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// The player's messages that the server has not confirmed. When the connection is lost, either the message or its confirmation
/// may be lost. The history that the server sends after the next login shows which messages have arrived.
/// </summary>
internal sealed class UnconfirmedMessages(string? user)
{
    private readonly List<ChatMessage> open = [];
    private ChatMessage? lastHeard;

    public void Add(ChatMessage line) => open.Add(line);

    /// <summary>Removes a message that the server has accepted or rejected.</summary>
    public void Close(ChatMessage line) => open.Remove(line);

    public void Hear(ChatMessage message)
    {
        if (message.type != (int)DefaultChatTypes.Text || message.senderId != user)
            return;
        lastHeard = message;
        // The server trims the end of a message that it has shortened.
        var index = open.FindIndex(line => line.msg!.TrimEnd() == message.msg);
        if (index >= 0)
            open.RemoveAt(index);
    }

    /// <summary>Returns the messages that the server has not received, in the order in which they were written.</summary>
    public ChatMessage[] CatchUp(ChatHistory history)
    {
        // The history drops its oldest messages first. So if the last confirmed message is missing, all messages in the history
        // are newer.
        var known = history.msgs.FindLastIndex(message => lastHeard != null && message.senderId == user
            && message.type == lastHeard.type && message.time == lastHeard.time && message.msg == lastHeard.msg);
        foreach (var message in history.msgs.Skip(known + 1))
            Hear(message);
        return [.. open];
    }
}
