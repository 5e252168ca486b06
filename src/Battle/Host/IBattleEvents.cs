namespace Gloamcraft.Battle;

/// <summary>Receives the events of a battle that one player's quests count.</summary>
public interface IBattleQuestTracker
{
    void UnitSpawned(Creep creep)
    {
    }

    void MyUnitDestroyed(Creep creep)
    {
    }

    void EnemyUnitDestroyed(Creep creep)
    {
    }

    void SpellCasted(Spell spell)
    {
    }

    void SpellAppliedOnUnit(Spell spell, Creep creep, BaseBattleObject? source)
    {
    }

    /// <summary>Reports all damage and healing of both sides, because a unit may still change sides.</summary>
    void HealthChanged(UserEventType kind, BaseBattleObject? source, Creep target, NFloat amount)
    {
    }
}

/// <summary>Ignores all events.</summary>
public sealed class NoQuestTracker : IBattleQuestTracker
{
    public static readonly NoQuestTracker Instance = new();
}

/// <summary>
/// Receives battle events for quests and analytics outside the simulation. The tracker provides the battle, its time and the
/// players' ids.
/// </summary>
public interface IBattleEvents
{
    IBattleQuestTracker CreateQuestTracker(WizardPlayer player) => NoQuestTracker.Instance;

    void UnitSpawned(BattleTracker battle, Creep creep)
    {
    }

    void UnitDied(BattleTracker battle, Creep creep)
    {
    }

    void DestroyTower(BattleTracker battle, Creep tower)
    {
    }

    void SpellCast(BattleTracker battle, CardInfo card, Spell spell)
    {
    }

    void SpellApplied(BattleTracker battle, Creep creep, Spell spell)
    {
    }

    /// <summary>Called for every hit, to collect damage samples.</summary>
    void DamageDealt(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage)
    {
    }

    void HealingDone(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat healing)
    {
    }

    void DamageWizard(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage)
    {
    }

    void DamageTower(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage)
    {
    }

    void UnitChargeFinished(BattleTracker battle, Creep creep, Spell? interruptedBy, Creep? target, NFloat damage)
    {
    }

    void WizardHealthLeft(BattleTracker battle, CreepOwner winner)
    {
    }

    /// <summary>Called when the damage samples of the whole battle are complete.</summary>
    void TrackAllEvents(BattleTracker battle)
    {
    }

    void WizardTowerHealthLeft(BattleTracker battle, long userId, Creep? tower)
    {
    }
}
