/*
 * Carries the settings of a weapon poison and fills its card text; the spell classes add no
 * behaviour of their own here.
 */
namespace Gloamcraft.Battle;

/// <summary>The settings define the poison that the targets' attacks apply.</summary>
public partial class PoisonedWeaponSpell : Spell<PoisonedWeaponSpellSettings>;

public partial class PoisonedWeaponSpellSettings : SpellSettingsWithEffect
{
    protected override Spell? InstantiateSpell() => new PoisonedWeaponSpell();

    /// <summary>
    /// The total health change comes first, the duration second. Without effect settings there are
    /// no placeholders.
    /// </summary>
    public override object?[] LocalizationPlaceholders() =>
        EffectSettings is { } poison
            ? [poison.TotalHealthChangeText, SpellLocalizationUtil.ToDurationString(poison.DurationSettings!.Duration)]
            : [];
}

public partial class PoisonedWeaponEffectSpell : Spell<PoisonedWeaponEffectSpellSettings>;

public partial class PoisonedWeaponEffectSpellSettings : SpellSettings<PoisonedWeaponEffectSpell>;
