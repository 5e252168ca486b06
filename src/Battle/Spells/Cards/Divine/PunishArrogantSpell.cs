namespace Gloamcraft.Battle;

/// <summary>Hurts the more the stronger its target strikes.</summary>
public partial class PunishArrogantSpell : Spell<PunishArrogantSpellSettings>
{
    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) =>
        creep.AttackDamage * Settings.PrimaryDamage.PercentDamage;
}

public partial class PunishArrogantSpellSettings : SpellSettings<PunishArrogantSpell>;
