namespace Gloamcraft.Battle;

/// <summary>Deals more damage the stronger the target's own attack is.</summary>
public partial class PunishArrogantSpell : Spell<PunishArrogantSpellSettings>
{
    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) =>
        creep.AttackDamage * Settings.PrimaryDamage.PercentDamage;
}

public partial class PunishArrogantSpellSettings : SpellSettings<PunishArrogantSpell>;
