namespace Gloamcraft.Battle;

/// <summary>A growing ring that heals allies and damages enemies when it reaches them.</summary>
public partial class HolyNovaSpell : Spell<HolyNovaSpellSettings>
{
    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        RippleSpell.StartRipple(this, CastPosition, Settings.RippleSettings, TargetRule, HealOrHurt);
    }

    private void HealOrHurt(Creep creep)
    {
        if (creep.Owner == Owner)
            Heal(creep);
        else
            DealPrimaryDamage(creep);
    }
}

public partial class HolyNovaSpellSettings : SpellSettings<HolyNovaSpell>
{
    public RippleSettings RippleSettings = new();
}
