namespace Gloamcraft.Battle;

/// <summary>When the spell ends, it revives the caster's units that died during it.</summary>
public partial class MassResurrectionSpell : Spell<MassResurrectionSpellSettings>
{
    /// <summary>One entry per death, in the order of the deaths. None of these creeps is in the battle.</summary>
    public readonly List<Creep> RevivedCreeps = new();

    public override void OnCreepDied(Creep creep)
    {
        base.OnCreepDied(creep);
        if (creep.Owner != Owner || creep.DoNotSpawnSkeletons)
            return;
        if (UnitsFactory.Instance.CreateUnit(creep.Type, LevelInfo) is not { } revived)
            return;
        revived.Position = creep.Position;
        RevivedCreeps.Add(revived);
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        for (var i = 0; i < RevivedCreeps.Count; i++)
        {
            if (SpawnCreep(RevivedCreeps[i].Type, RevivedCreeps[i].Position) is { } creep)
                creep.CurrentHealthPercent = Settings.HealthPercent;
        }
    }
}

public partial class MassResurrectionSpellSettings : SpellSettings<MassResurrectionSpell>
{
    public NFloat healthPercent = 0.8f;

    public NFloat HealthPercent => healthPercent;

    public override bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) => !creep.DoNotSpawnSkeletons;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(healthPercent);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other) => AppendIfDifferentAsPercent(
        list, LevelUpDiffKey.UnitHealth, healthPercent, ((MassResurrectionSpellSettings)other).healthPercent);
}
