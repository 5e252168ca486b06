namespace Gloamcraft.Battle;

/// <summary>All other spells use this one to stun, so that the icon of the original spell is shown.</summary>
public partial class StunSpell : Spell<StunSpellSettings>
{
    public override string SpriteName => ParentSpell is { } parent ? parent.SpriteName : Settings.SpriteName;

    /// <summary>
    /// Stuns a creep from this tick on, or extends an active stun. A creep that is immune to the spell is stunned for this
    /// tick only.
    /// </summary>
    public static StunSpell? StunCreep(Creep creep, NFloat duration, Spell? parentSpell)
    {
        var level = parentSpell?.LevelInfo ?? LevelInfo.NoUpgrades;
        var stun = (StunSpell?)creep.PutASpellOnMe(
            SpellType.CommonEffect_00_Stun, level, CreepOwnerUtil.GetOpposite(creep.Owner), duration, parentSpell);
        if (duration > NFloat.Zero)
            creep.ApplyStun();
        return stun;
    }
}

public partial class StunSpellSettings : SpellSettings<StunSpell>
{
    public override bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) =>
        base.CustomTargetCondition(creep, spellOwner, spell) && !creep.IsCrowdControlImmuneForSide(spellOwner);

    public override string BuffDescription(Spell spell, string rawText) =>
        rawText.SwapPlaceholders(SpellLocalizationUtil.ToDurationString(spell.Duration));
}
