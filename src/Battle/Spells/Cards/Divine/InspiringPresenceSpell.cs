namespace Gloamcraft.Battle;

/// <summary>The targets gain health. The other creeps that get its effect gain the same amount.</summary>
public partial class InspiringPresenceSpell : Spell<InspiringPresenceSpellSettings>
{
    protected override void OnModify(Creep creep) =>
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(Settings.HealthIncrease));
}

public partial class InspiringPresenceSpellSettings : SpellSettingsWithEffect
{
    protected override Spell? InstantiateSpell() => new InspiringPresenceSpell();
}

public partial class InspiringPresenceEffectSpell : Spell<InspiringPresenceEffectSpellSettings>
{
    protected override void OnModify(Creep creep) =>
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(Settings.MainSettings!.HealthIncrease));
}

public partial class InspiringPresenceEffectSpellSettings : EffectSpellSettings<InspiringPresenceSpellSettings>
{
    protected override Spell? InstantiateSpell() => new InspiringPresenceEffectSpell();
}
