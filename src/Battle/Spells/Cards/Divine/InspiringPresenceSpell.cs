namespace Gloamcraft.Battle;

/// <summary>Its targets gain health. The record chooses who gets the effect as well, which gives as much.</summary>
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
