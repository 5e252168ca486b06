using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A battle of any type has been decided. Raised once for each side that a player took, both in one transaction. A battle
/// without a winner raises nothing, and neither does a victory that came too fast to be paid.
/// </summary>
/// <param name="Ticks">The whole battle, to be read only.</param>
internal sealed record BattleSettled(
    Player Player, CreepOwner Side, BattleInfo Battle, bool HasWon, bool WasOvertime, List<RemoteTick> Ticks)
{
    /// <summary>As the referee has counted it.</summary>
    public List<QuestEvent> QuestProgress { get; init; } = [];

    public BattleInfo.BattleBonuses Stake =>
        (Side == CreepOwner.LeftPlayer ? Battle.leftPlayerBonuses : Battle.rightPlayerBonuses)!;

    public BattleParticipantInfo Participant => (Side == CreepOwner.LeftPlayer ? Battle.leftPlayer : Battle.rightPlayer)!;

    public BattleParticipantInfo Opponent => (Side == CreepOwner.LeftPlayer ? Battle.rightPlayer : Battle.leftPlayer)!;
}

/// <summary>After the settling, when the player has reported the end, has been told of it, or is gone.</summary>
internal sealed record BattleLeft(Player Player, BattleInfo Battle);
