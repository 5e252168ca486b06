namespace Gloamcraft.Client;

/// <summary>How a battle ended: result, rewards, rating.</summary>
[Shell]
public partial class BattleEndArgs(IEventDispatcher? target, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    public Protocol.CreepOwner Winner { get; init; }
    [Shell] public bool UserIsWinner { get; set; }
    [Shell] public bool IsTutorial { get; set; }
    [Shell] public bool IsPractice { get; set; }
    [Shell] public bool IsReplay { get; set; }
    [Shell] public Protocol.ChestInfo? Chest { get; set; }
    [Shell] public int RealRatingDiff { get; set; }
}
