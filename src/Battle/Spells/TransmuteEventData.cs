namespace Gloamcraft.Battle;

/// <summary>Reports to a view which unit replaced which other unit, and what caused it.</summary>
public sealed record TransmuteEventData(BaseBattleObject? TransmuteSource, Creep TransmuteTarget, Creep TranmuteResult);
