namespace Gloamcraft.Battle;

/// <summary>Slows down the units inside it.</summary>
public partial class AcidPoolSpell : Spell<AcidPoolSpellSettings>
{
    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyWalkSpeed(StatModifier.DecreaseRelative(Settings.SlowEffect));
    }
}

public partial class AcidPoolSpellSettings : SpellSettings<AcidPoolSpell>
{
    public float slowEffect = 0.5f;

    public NFloat SlowEffect => slowEffect;
}
