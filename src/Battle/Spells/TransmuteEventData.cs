namespace Gloamcraft.Battle;

/// <summary>Tells a view which unit took the place of which, and what caused it.</summary>
public sealed record TransmuteEventData(BaseBattleObject? TransmuteSource, Creep TransmuteTarget, Creep TranmuteResult);
