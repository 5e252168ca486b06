namespace Gloamcraft.Battle;

/// <summary>The targets kneel and are then blessed one after the other.</summary>
public partial class PrayerSpell : Spell<PrayerSpellSettings>
{
    /// <summary>The number of targets blessed so far.</summary>
    private int counter;

    protected override void ApplyPreparation(Creep creep) => creep.ApplyStun();

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        if (counter >= targets.Count)
        {
            Deactivate();
            return;
        }
        targets[counter].PutASpellOnMe(SpellType.Divine_20_PrayerEffectPray, LevelInfo, Owner, this);
        counter++;
    }
}

public partial class PrayerSpellSettings : SpellSettings<PrayerSpell>;

/// <summary>The target cannot be damaged.</summary>
public partial class PrayerEffectPraySpell : Spell<PrayerEffectPraySpellSettings>
{
    public override bool ShouldCancelDamage(BaseBattleObject? damageSource, Creep target, NFloat damage) => true;

    public override void OnDamageCancelled(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        base.OnDamageCancelled(damageSource, target, damage);
        EventHappened("Hit", null);
    }
}

public partial class PrayerEffectPraySpellSettings : EffectSpellSettings<PrayerSpellSettings>
{
    protected override Spell? InstantiateSpell() => new PrayerEffectPraySpell();

    public override string BuffDescription(Spell spell, string rawText) => spell is PrayerEffectPraySpell { IsPreparing: true }
        ? BattleTexts.Get(SpellType.Divine_20_Prayer.BuffKey())
        : base.BuffDescription(spell, rawText);
}
