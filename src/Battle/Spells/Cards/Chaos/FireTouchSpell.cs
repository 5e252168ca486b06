namespace Gloamcraft.Battle;

/// <summary>Burns for what its unit puts into it.</summary>
public partial class FireTouchSpell : Spell<FireTouchSpellSettings>
{
    /// <summary>What it deals to any creep.</summary>
    [Streamed] public NFloat Damage;

    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) => Damage;
}

public partial class FireTouchSpellSettings : SpellSettings<FireTouchSpell>
{
    /// <summary>For the card's text.</summary>
    public float DamageWizardPercentage = 0.1f;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToPercentString(DamageWizardPercentage);
}
