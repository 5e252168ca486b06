using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Passes the events of a battle to the quests, the statistics and the result screen.</summary>
internal sealed class BattleEventTracker : IBattleEvents
{
    private DamageDealtSampler? sampler;

    public DecisiveCard DecisiveCard { get; } = new();

    public IBattleQuestTracker CreateQuestTracker(WizardPlayer player) => new BattleQuestTracker(player);

    public void UnitSpawned(BattleTracker battle, Creep creep) => AnalyticsZlTracker.UnitSpawned(battle, creep);

    public void UnitDied(BattleTracker battle, Creep creep) => AnalyticsZlTracker.UnitDied(battle, creep);

    public void DestroyTower(BattleTracker battle, Creep tower) => AnalyticsZlTracker.DestroyTower(battle, tower);

    public void SpellCast(BattleTracker battle, CardInfo card, Spell spell) => AnalyticsZlTracker.SpellCast(battle, card, spell);

    public void SpellApplied(BattleTracker battle, Creep creep, Spell spell) =>
        AnalyticsZlTracker.SpellApplied(battle, creep, spell);

    public void DamageDealt(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage)
    {
        SamplerOf(battle).TrackDamage(target, source, damage);
        DecisiveCard.AddDamage(source, target, damage);
    }

    public void HealingDone(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat healing) =>
        SamplerOf(battle).TrackHeal(target, source, healing);

    public void DamageWizard(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage) =>
        AnalyticsZlTracker.DamageWizard(battle, source, target, damage);

    public void DamageTower(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage) =>
        AnalyticsZlTracker.DamageTower(battle, source, target, damage);

    public void UnitChargeFinished(BattleTracker battle, Creep creep, Spell? interruptedBy, Creep? target, NFloat damage) =>
        AnalyticsZlTracker.UnitChargeFinished(battle, creep, target, (float)damage, interruptedBy);

    public void WizardHealthLeft(BattleTracker battle, CreepOwner winner) =>
        AnalyticsZlTracker.WizardHealthLeft(battle, battle.GetUserId(winner), battle.Controller.GetWizard(winner));

    public void TrackAllEvents(BattleTracker battle) => SamplerOf(battle).TrackAllEvents();

    public void WizardTowerHealthLeft(BattleTracker battle, long userId, Creep? tower) =>
        AnalyticsZlTracker.WizardTowerHealthLeft(battle, userId, tower);

    private DamageDealtSampler SamplerOf(BattleTracker battle) => sampler ??= new DamageDealtSampler(battle);
}
