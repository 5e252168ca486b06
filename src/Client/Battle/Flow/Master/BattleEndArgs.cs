namespace Gloamcraft.Client;

/// <summary>How a battle ended: result, rewards, rating.</summary>
[Shell]
public partial class BattleEndArgs(IEventDispatcher? target, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public Protocol.CreepOwner Winner { get; init; }
}
