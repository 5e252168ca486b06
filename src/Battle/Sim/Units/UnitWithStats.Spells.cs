namespace Gloamcraft.Battle;

public partial class UnitWithStats
{
    /// <summary>
    /// Lists the spell and applies its modifiers, unless a spell of the same type has done so in this tick. Spells of one
    /// type do not stack.
    /// </summary>
    public void ApplySpell(Spell spell)
    {
        spellsApplied = true;
        ActiveSpells.Add(spell);
        var creep = (this as Creep)!;
        var couldNotCharge = creep.CannotCharge;
        if (ActiveSpellTypes.Add(spell.SpellType))
            spell.Modify(creep);
        if (!couldNotCharge && creep.CannotCharge)
            creep.InterruptSpellSource = spell;
        TrackSpellApplied(spell);
    }

    /// <summary>Reports each spell on this unit once per battle.</summary>
    public void TrackSpellApplied(Spell spell)
    {
        if (!(spellsAppliedDuringHistory ??= new HashSet<Spell>()).Add(spell))
            return;
        controller?.BattleTracker.SpellApplied(spell, (this as Creep)!, spell.Parent);
    }

    /// <summary>Ends all active spells, or only those that match the predicate.</summary>
    public void Cleanse(Predicate<Spell>? predicate = null)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
        {
            if (predicate == null || predicate(ActiveSpells[i]))
                ActiveSpells[i].Deactivate();
        }

        if (predicate == null)
            ActiveSpells.Clear();
        else
            ActiveSpells.RemoveAll(predicate);
    }

    public bool HasActiveSpell(SpellType type, Spell? ignored)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
        {
            var spell = ActiveSpells[i];
            if (spell.SpellType == type && spell != ignored && spell.IsActive)
                return true;
        }
        return false;
    }

    public Spell? GetSpell(SpellType type, CreepOwner owner)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
        {
            var spell = ActiveSpells[i];
            if (spell.SpellType == type && spell.Owner == owner && spell.IsActive)
                return spell;
        }
        return null;
    }

    public bool HasEnemyBuffs => HasBuff(false);

    public bool IsBuffed => HasBuff(true);

    private bool HasBuff(bool own)
    {
        for (var i = 0; i < ActiveSpells.Count; i++)
        {
            var spell = ActiveSpells[i];
            if (spell.IsActive && spell.Owner == Owner == own && spell.Settings!.IsBuffSpell)
                return true;
        }
        return false;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnCreepDied((this as Creep)!);
    }
}
