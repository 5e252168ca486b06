using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Raised before a battle begins, once for each side that a player takes. Features can still change the battle's description.
/// </summary>
internal sealed record BattleArranged(Player Player, BattleParticipantInfo Participant, BattleInfo Battle);
