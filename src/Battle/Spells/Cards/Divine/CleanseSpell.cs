namespace Gloamcraft.Battle;

/// <summary>Removes the other side's buffs from its target. An enemy target is also stunned.</summary>
public partial class CleanseSpell : Spell<CleanseSpellSettings>
{
    public override void StunTargets()
    {
        for (var i = 0; i < targets.Count; i++)
        {
            if (targets[i].Owner != Owner)
                StunSpell.StunCreep(targets[i], StunCreepsOnSpellEndedDuration, this);
        }
    }
}

public partial class CleanseSpellSettings : SpellSettings<CleanseSpell>
{
    public override bool CustomTargetCondition(Creep creep, CreepOwner spellOwner, Spell? spell) =>
        creep.Owner != spellOwner || creep.HasEnemyBuffs;

    public override string? CustomFailMessage(Creep creep, CreepOwner spellOwner, Spell? spell) =>
        CustomTargetCondition(creep, spellOwner, spell) ? null : BattleTexts.Get("error_message_cleanse_no_spells");
}
