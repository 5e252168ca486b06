using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// The player's messages that the server has not confirmed. When the connection is lost, either the message or its confirmation
/// may be lost. The history that the server sends after the next login shows which messages have arrived.
/// </summary>
internal sealed class UnconfirmedMessages(string? user)
{
    private readonly List<ChatMessage> messages = [];
    private ChatMessage? lastConfirmed;

    public void Add(ChatMessage line) => messages.Add(line);

    /// <summary>Removes a message. Returns false if the server has confirmed it.</summary>
    public bool Remove(ChatMessage line) => messages.Remove(line);

    public void Confirm(ChatMessage message)
    {
        if (message.type != (int)DefaultChatTypes.Text || message.senderId != user)
            return;
        lastConfirmed = message;
        // The server trims the end of a message that it has shortened.
        var index = messages.FindIndex(line => line.msg!.TrimEnd() == message.msg);
        if (index >= 0)
            messages.RemoveAt(index);
    }

    /// <summary>Returns the messages that the server has not received, in the order in which they were written.</summary>
    public ChatMessage[] ApplyHistory(ChatHistory history)
    {
        // The history drops its oldest messages first. So if the last confirmed message is missing, all messages in the history
        // are newer.
        var known = history.msgs.FindLastIndex(message => lastConfirmed != null && message.senderId == user
            && message.type == lastConfirmed.type && message.time == lastConfirmed.time && message.msg == lastConfirmed.msg);
        foreach (var message in history.msgs.Skip(known + 1))
            Confirm(message);
        return [.. messages];
    }
}
