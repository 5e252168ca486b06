namespace Gloamcraft.Battle;

/// <summary>Deals a damage over time that the creating unit sets.</summary>
public partial class FireTouchSpell : Spell<FireTouchSpellSettings>
{
    /// <summary>The damage to any creep.</summary>
    [Streamed] public NFloat Damage;

    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) => Damage;
}

public partial class FireTouchSpellSettings : SpellSettings<FireTouchSpell>
{
    /// <summary>Only used in the card's text.</summary>
    public float DamageWizardPercentage = 0.1f;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(DamageWizardPercentage);
}
