namespace Gloamcraft.Battle;

/// <summary>
/// Burns one creep. If the same side casts it again on a burning creep, that creep gets a second burning effect.
/// </summary>
public partial class IgniteSpell : Spell<IgniteSpellSettings>
{
    /// <summary>Returns the burning effect that is active on the creep afterwards.</summary>
    public static IgniteSpell? Ignite(Spell spell, Creep possibleTarget) =>
        (IgniteSpell?)possibleTarget.PutASpellOnMe(SpellType.Chaos_00_Ignite, spell.LevelInfo, spell.Owner, spell);

    public override void RefreshDuration()
    {
        base.RefreshDuration();
        SingleTarget?.PutASpellOnMe(SpellType.Chaos_00_Ignite_TwoStacks, LevelInfo, Owner, this);
    }
}

public partial class IgniteSpellSettings : SpellSettings<IgniteSpell>;

public partial class IgniteTwoStacksSpell : Spell<IgniteTwoStacksSpellSettings>;

public partial class IgniteTwoStacksSpellSettings : SpellSettings<IgniteTwoStacksSpell>;
