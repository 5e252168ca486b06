using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>What spells and players change in the battle.</summary>
public sealed partial class BattleLogicController
{
    /// <summary>Casts a prepared spell. Answers whether it could be cast.</summary>
    public bool CastSpell(Spell spell, NVector2 castPosition, CreepOwner owner, List<Creep>? initialTargets)
    {
        spell.Init(this, spell.Settings!.ClampCastPosition(this, owner, castPosition), owner, initialTargets, true);
        if (!spell.CanBeCasted)
        {
            // Its card remembers it, and the number it was prepared with differs from peer to peer: players who aim use them up.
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

    /// <summary>Makes a spell and casts it. Answers the spell, cast or not.</summary>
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

    /// <summary>Moves a creep to the other side, together with the buffs that are only on it.</summary>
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

    /// <summary>Makes a wizard fall and settles the winner. Any owner but the left player means the right wizard.</summary>
    public void KillWizard(CreepOwner owner)
    {
        using var current = CurrentBattle.Enter(Simulator);
        if (GetWizard(owner) is { } wizard)
            wizard.CurrentHealthPercent = -NFloat.One;
        CleanUpDeadStuff();
        CheckAllWinningConditions();
    }
}
