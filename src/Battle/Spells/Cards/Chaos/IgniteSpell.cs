namespace Gloamcraft.Battle;

/// <summary>Burns one creep. Lit anew by the same side, the creep burns with a second flame too.</summary>
public partial class IgniteSpell : Spell<IgniteSpellSettings>
{
    /// <summary>Answers the flame that is on the creep now.</summary>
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
