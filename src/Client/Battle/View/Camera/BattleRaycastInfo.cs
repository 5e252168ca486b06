using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The battlefield under the pointer.</summary>
[Shell]
public sealed record BattleRaycastInfo(NVector2 GridPosition, Creep? Creep = null);
