namespace Gloamcraft.Battle;

/// <summary>Its life steal is defined in its settings.</summary>
public partial class VampirMinion : Minion;

public partial class SkeletonSwordsmanCreep : Minion;
