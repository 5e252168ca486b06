using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Raised after a battle of any type was decided, once for each side that a player took. Both happen in one transaction. It is
/// not raised for a battle without a winner, or for a victory that came too fast to be rewarded.
/// </summary>
/// <param name="Ticks">All ticks of the battle. Don't change them.</param>
internal sealed record BattleSettled(
    Player Player, CreepOwner Side, BattleInfo Battle, bool HasWon, bool WasOvertime, List<RemoteTick> Ticks)
{
    /// <summary>The quest events that the referee has counted.</summary>
    public List<QuestEvent> QuestProgress { get; init; } = [];

    public BattleInfo.BattleBonuses Stake =>
        (Side == CreepOwner.LeftPlayer ? Battle.leftPlayerBonuses : Battle.rightPlayerBonuses)!;

    public BattleParticipantInfo Participant => (Side == CreepOwner.LeftPlayer ? Battle.leftPlayer : Battle.rightPlayer)!;

    public BattleParticipantInfo Opponent => (Side == CreepOwner.LeftPlayer ? Battle.rightPlayer : Battle.leftPlayer)!;
}

/// <summary>Raised after the settling, when the player has reported the end, was told about it, or has disconnected.</summary>
internal sealed record BattleLeft(Player Player, BattleInfo Battle);
