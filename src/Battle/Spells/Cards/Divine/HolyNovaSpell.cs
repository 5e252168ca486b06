namespace Gloamcraft.Battle;

/// <summary>A ripple that heals friends and hurts enemies as it reaches them.</summary>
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
