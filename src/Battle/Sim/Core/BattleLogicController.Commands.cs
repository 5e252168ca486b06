namespace Gloamcraft.Battle;

/// <summary>What spells and players change in the battle.</summary>
public sealed partial class BattleLogicController
{
    /// <summary>Casts a prepared spell. Answers whether it could be cast.</summary>
    [Shell]
    public bool CastSpell(Spell spell, NVector2 castPosition, CreepOwner owner, List<Creep>? initialTargets) => false;

    /// <summary>Makes a spell and casts it. Answers the spell, cast or not.</summary>
    [Shell]
    public Spell? CastSpell(
        SpellType type, LevelInfo level, NVector2 castPosition, CreepOwner owner, BaseBattleObject? source, List<Creep>? initialTargets) => null;

    [Shell]
    public void SignalActiveSpellsCardPayed(CardInfo card)
    {
    }

    /// <summary>Moves a creep to the other side, together with the buffs that are only on it.</summary>
    [Shell]
    public void SwitchSide(Creep creep, Spell? cause)
    {
    }

    /// <summary>Makes a wizard fall and settles the winner. Any owner but the left player means the right wizard.</summary>
    [Shell]
    public void KillWizard(CreepOwner owner)
    {
    }
}
