namespace Gloamcraft.Client;

/// <summary>Raised when a player has sent an emote.</summary>
public sealed class BattleChatReceivedEventArgs(
    IEventDispatcher target, CreepOwner owner, int messageId, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public CreepOwner Owner => owner;
    public int MessageId => messageId;
}
