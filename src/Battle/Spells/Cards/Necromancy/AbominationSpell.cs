namespace Gloamcraft.Battle;

/// <summary>Uses up the graves and skeletons around it and creates one unit, which is stronger for each of them.</summary>
public partial class AbominationSpell : INeedGravesSpell<AbominationSpellSettings>
{
    private readonly List<NVector2> graves = new();
    private readonly List<NVector2> skeletons = new();

    /// <summary>The positions of the graves that were used up.</summary>
    public IReadOnlyList<NVector2> Graves => graves;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        foreach (var grave in GravesInRadius)
        {
            graves.Add(grave.Position);
            grave.Deactivate();
        }
        foreach (var skeleton in SkeletonsInRadius)
        {
            skeletons.Add(skeleton.Position);
            skeleton.Kill(this);
        }
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        if (UnitToSpawnSettings is not { } unit)
            return;
        var health = Strengthened(unit.MaxHealthFor(LevelInfo), Settings.baseHealthIncrease);
        var attack = Strengthened(unit.AttackFor(LevelInfo), Settings.baseAttackIncrease);
        this.Invoke(Settings.AbominationDelay, () => Raise(attack, health));
    }

    private NFloat Strengthened(NFloat value, NFloat share) =>
        value + value * graves.Count * share + value * skeletons.Count * share;

    private void Raise(NFloat attack, NFloat health)
    {
        if (SpawnCreep(UnitToSpawn, CastPosition) is not { } creep)
            return;
        creep.AttackDamage = attack;
        creep.MaxHealth = health;
    }
}

public partial class AbominationSpellSettings : SpellSettings<AbominationSpell>
{
    /// <summary>The time in seconds between the end of the spell and the appearance of the unit.</summary>
    public float AbominationDelay = 1;

    // The increases per grave or skeleton, as shares of the unit's own values.
    public float baseAttackIncrease = 0.1f;
    public float baseHealthIncrease = 0.2f;

    public override UnitType UnitToSpawn => UnitType.Abomination;

    public override object?[] LocalizationPlaceholders() =>
        [SpellLocalizationUtil.ToPercentString(baseAttackIncrease), SpellLocalizationUtil.ToPercentString(baseHealthIncrease)];
}
