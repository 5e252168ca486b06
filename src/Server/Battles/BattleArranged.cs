using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A battle is about to begin. Raised for each side that a player takes: features may still change its description.
/// </summary>
internal sealed record BattleArranged(Player Player, BattleParticipantInfo Participant, BattleInfo Battle);
