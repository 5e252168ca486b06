namespace Gloamcraft.Battle;

/// <summary>Its life steal stands in its record.</summary>
public partial class VampirMinion : Minion;

public partial class SkeletonSwordsmanCreep : Minion;
