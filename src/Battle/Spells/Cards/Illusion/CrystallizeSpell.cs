namespace Gloamcraft.Battle;

public partial class CrystallizeSpell : Spell<CrystallizeSpellSettings>;

public partial class CrystallizeSpellSettings : SpellSettingsWithEffect
{
    protected override Spell? InstantiateSpell() => new CrystallizeSpell();
}

/// <summary>The crystal around a creep. It breaks at the first hit that causes damage.</summary>
public partial class CrystallizeSpellEffect : Spell<CrystallizeEffectSpellSettings>
{
    public override void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        if (damage > NFloat.Zero)
            Deactivate();
    }
}

public partial class CrystallizeEffectSpellSettings : EffectSpellSettings<CrystallizeSpellSettings>
{
    protected override Spell? InstantiateSpell() => new CrystallizeSpellEffect();
}
