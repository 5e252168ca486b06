using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>Operations with which spells and players change the battle.</summary>
public sealed partial class BattleLogicController
{
    /// <summary>Casts a prepared spell and returns whether it could be cast.</summary>
    public bool CastSpell(Spell spell, NVector2 castPosition, CreepOwner owner, List<Creep>? initialTargets)
    {
        spell.Init(this, spell.Settings!.ClampCastPosition(this, owner, castPosition), owner, initialTargets, true);
        if (!spell.CanBeCasted)
        {
            // The card keeps a reference to this spell. Its preliminary id differs between peers, because aiming uses up ids,
            // so it is reset.
            spell.OverrideID(0);
            return false;
        }
        allSpells.Add(spell);
        spell.StartTicking();
        spell.CastTimeMillis = Simulator.CurrentGameTimeMilliseconds;
        spell.OverrideID(IDGenerators.SpellIds.Generate());
        spell.Bookmark();
        ShowNewObject(spell);
        for (var i = 0; i < spell.Targets.Count; i++)
            spell.Targets[i].ApplySpell(spell);
        SaveCastData(spell);
        return true;
    }

    /// <summary>Creates and casts a spell. Returns the spell even if it could not be cast.</summary>
    public Spell? CastSpell(
        SpellType type, LevelInfo level, NVector2 castPosition, CreepOwner owner, BaseBattleObject? source,
        List<Creep>? initialTargets)
    {
        var spell = SettingsProvider.DefaultProvider.SpellSettingFor(type, level)?.CreateSpell();
        if (spell == null)
            return null;
        spell.Parent = source;
        CastSpell(spell, castPosition, owner, initialTargets);
        return spell;
    }

    public void SaveCastData(Spell spell) => allCastSpells.Add(new SpellCastData
    {
        SpellType = SpellTypeLookup.ToStringLookup(spell.SpellType),
        Time = Simulator.CurrentGameTime.Time.ToString(@"mm\:ss", CultureInfo.InvariantCulture),
        Owner = CreepOwnerUtil.ToStringLookup(spell.Owner),
    });

    public void SignalActiveSpellsCardPayed(CardInfo card)
    {
        for (var i = 0; i < allSpells.Count; i++)
            allSpells[i].OnCardPlayed(card);
    }

    /// <summary>Moves a unit to the other side. Buffs that affect only this unit change sides with it.</summary>
    public void SwitchSide(Creep creep, Spell? cause)
    {
        creep.Owner = CreepOwnerUtil.GetOpposite(creep.Owner);
        creep.EventHappened(ViewEventType.SwitchSide, cause);
        for (var i = 0; i < creep.ActiveSpells.Count; i++)
        {
            var spell = creep.ActiveSpells[i];
            if (spell != cause && spell.IsSingleTarget && spell.Settings!.IsBuffSpell)
                spell.Owner = CreepOwnerUtil.GetOpposite(spell.Owner);
        }
        creep.Rethink();
        creep.InterruptSpellSource = cause;
        creep.Brain.InterruptCharge();
    }

    /// <summary>Kills a wizard and decides the winner. Any owner other than the left player means the right wizard.</summary>
    public void KillWizard(CreepOwner owner)
    {
        using var current = CurrentBattle.Enter(Simulator);
        if (GetWizard(owner) is { } wizard)
            wizard.CurrentHealthPercent = -NFloat.One;
        CleanUpDeadStuff();
        CheckAllWinningConditions();
    }
}
