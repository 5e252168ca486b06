namespace Gloamcraft.Battle;

/// <summary>When it ends, it creates a skeleton at each of its positions.</summary>
public partial class UndeadArmySpell : Spell<UndeadArmySpellSettings>
{
    public readonly List<NVector2> SpawnPositions = new();

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        for (var i = 0; i < SpawnPositions.Count; i++)
            SpawnCreep(UnitToSpawn, SpawnPositions[i]);
    }
}

public partial class UndeadArmySpellSettings : SpellSettings<UndeadArmySpell>
{
    public int SkeletonCount = 3;

    public override UnitType UnitToSpawn => UnitType.SkeletonSwordsman;
}
