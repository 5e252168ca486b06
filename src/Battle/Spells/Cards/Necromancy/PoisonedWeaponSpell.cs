namespace Gloamcraft.Battle;

/// <summary>Its record poisons whom the targets strike.</summary>
public partial class PoisonedWeaponSpell : Spell<PoisonedWeaponSpellSettings>;

public partial class PoisonedWeaponSpellSettings : SpellSettingsWithEffect
{
    protected override Spell? InstantiateSpell() => new PoisonedWeaponSpell();

    public override object?[] LocalizationPlaceholders() =>
        EffectSettings is { } poison
            ? [poison.TotalHealthChangeText, SpellLocalizationUtil.ToDurationString(poison.DurationSettings!.Duration)]
            : [];
}

public partial class PoisonedWeaponEffectSpell : Spell<PoisonedWeaponEffectSpellSettings>;

public partial class PoisonedWeaponEffectSpellSettings : SpellSettings<PoisonedWeaponEffectSpell>;
