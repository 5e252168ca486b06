using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// What the player has written and the room has not been heard to take. A line that broke may have swallowed it on the way there,
/// or only the news of it on the way back: the room's history tells which.
/// </summary>
internal sealed class UnconfirmedMessages(string? user)
{
    private readonly List<ChatMessage> open = [];
    private ChatMessage? lastHeard;

    public void Add(ChatMessage line) => open.Add(line);

    /// <summary>The room has dealt with it, and may have turned it down.</summary>
    public void Close(ChatMessage line) => open.Remove(line);

    public void Hear(ChatMessage message)
    {
        if (message.type != (int)DefaultChatTypes.Text || message.senderId != user)
            return;
        lastHeard = message;
        // The room leaves out white space where a long line was cut.
        var index = open.FindIndex(line => line.msg!.TrimEnd() == message.msg);
        if (index >= 0)
            open.RemoveAt(index);
    }

    /// <summary>Returns what the room has never got, in its order.</summary>
    public ChatMessage[] CatchUp(ChatHistory history)
    {
        // Of all lines the oldest are forgotten first. So if this one is gone, all that are left are newer.
        var known = history.msgs.FindLastIndex(message => lastHeard != null && message.senderId == user
            && message.type == lastHeard.type && message.time == lastHeard.time && message.msg == lastHeard.msg);
        foreach (var message in history.msgs.Skip(known + 1))
            Hear(message);
        return [.. open];
    }
}
