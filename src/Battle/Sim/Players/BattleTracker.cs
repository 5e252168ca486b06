namespace Gloamcraft.Battle;

/// <summary>The battle's one outlet to quests and analytics. Nothing it keeps takes part in the outcome.</summary>
public sealed partial class BattleTracker(BattleLogicController controller)
{
    public readonly BattleSimulator Simulator = controller.Simulator;
    public readonly BattleLogicController Controller = controller;

    /// <summary>Every creep that died, in the order of death.</summary>
    public readonly List<Creep> DeadStuff = new();

    [Shell]
    public void Tick(NFloat dT)
    {
    }

    [Shell]
    public void TrackCreepSpawned(Creep creep)
    {
    }

    [Shell]
    public void TrackUnitKilled(Creep creep)
    {
    }

    [Shell]
    public void TrackSpellCasted(CardInfo card, Spell spell)
    {
    }

    [Shell]
    public void SpellApplied(Spell spell, Creep creep, BaseBattleObject? source)
    {
    }

    [Shell]
    public void TrackDealtDamage(BaseBattleObject? source, Creep creep, NFloat damage)
    {
    }

    [Shell]
    public void TrackHealingDone(BaseBattleObject? source, Creep creep, NFloat healing)
    {
    }
}
