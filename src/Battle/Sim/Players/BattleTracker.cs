namespace Gloamcraft.Battle;

/// <summary>
/// Reports the events of a battle to quests and analytics. Its data has no influence on the result of the battle. Exceptions
/// in listeners are caught here, because they would occur on this peer only.
/// </summary>
public sealed partial class BattleTracker
{
    public readonly BattleSimulator Simulator;
    public readonly BattleLogicController Controller;

    /// <summary>All creeps that have died, in the order of their deaths.</summary>
    public readonly List<Creep> DeadStuff = new();

    public long RightPlayerId = -1;
    public long LeftPlayerId = -1;
    public readonly string BattleId;
    public readonly bool IsSinglePlayerGame;
    private int leftPlayerManaSpent;
    private int rightPlayerManaSpent;
    private float leftPlayerDamageTotal;
    private float rightPlayerDamageTotal;

    public BattleTracker(BattleLogicController controller)
    {
        Controller = controller;
        Simulator = controller.Simulator;
        var data = Simulator.BattleData;
        BattleId = data.Id;
        IsSinglePlayerGame = data.GameType == BattleType.SinglePlayer;
        if (data.LeftPlayer?.UserInfo is { } left)
            LeftPlayerId = left.UserId;
        if (data.RightPlayer?.UserInfo is { } right)
            RightPlayerId = right.UserId;
    }

    public long BattleTime => Simulator.CurrentGameTimeMilliseconds;

    private IBattleEvents Events => Simulator.HostServices.Events;

    public long GetUserId(BaseBattleObject battleObject) => GetUserId(battleObject.Owner);

    public long GetUserId(CreepOwner owner) => BySide(owner, LeftPlayerId, RightPlayerId);

    public int GetManaSpent(CreepOwner owner) => BySide(owner, leftPlayerManaSpent, rightPlayerManaSpent);

    /// <summary>The damage dealt by a side is the damage taken by the other side's wizard and towers.</summary>
    public int GetDamageDealt(CreepOwner owner) =>
        (int)MathF.Round(BySide(owner, rightPlayerDamageTotal, leftPlayerDamageTotal));

    public IBattleQuestTracker GetQuestTracker(BaseBattleObject battleObject) => GetQuestTracker(battleObject.Owner);

    public IBattleQuestTracker GetQuestTracker(CreepOwner owner) =>
        Simulator.GetWizardPlayer(owner)?.QuestTracker ?? NoQuestTracker.Instance;

    public void Tick(NFloat dT)
    {
        for (var i = 0; i < DeadStuff.Count; i++)
            DeadStuff[i].TimeSinceDeath += dT;
    }

    public void TrackCreepSpawned(Creep creep)
    {
        HandOver(creep, static (tracker, unit) => tracker.GetQuestTracker(unit).UnitSpawned(unit));
        HandOver(creep, static (tracker, unit) => tracker.Events.UnitSpawned(tracker, unit));
    }

    public void TrackUnitKilled(Creep creep)
    {
        if (creep is WizardDefenseTowerCreep && (IsSinglePlayerGame || creep.Owner != Simulator.UserPlayerOwner))
            HandOver(creep, static (tracker, tower) => tracker.Events.DestroyTower(tracker, tower));
        HandOver(creep, static (tracker, unit) => tracker.GetQuestTracker(unit).MyUnitDestroyed(unit));
        HandOver(
            creep,
            static (tracker, unit) => tracker.GetQuestTracker(CreepOwnerUtil.GetOpposite(unit.Owner)).EnemyUnitDestroyed(unit));
        DeadStuff.Add(creep);
        HandOver(creep, static (tracker, unit) => tracker.Events.UnitDied(tracker, unit));
    }

    public void TrackSpellCasted(CardInfo card, Spell spell)
    {
        HandOver(spell, static (tracker, cast) => tracker.GetQuestTracker(cast).SpellCasted(cast));
        if (card.Owner == CreepOwner.LeftPlayer)
            leftPlayerManaSpent += card.ManaCost;
        else if (card.Owner == CreepOwner.RightPlayer)
            rightPlayerManaSpent += card.ManaCost;
        if (IsSinglePlayerGame)
            HandOver((card, spell), static (tracker, cast) => tracker.Events.SpellCast(tracker, cast.card, cast.spell));
    }

    public void SpellApplied(Spell spell, Creep creep, BaseBattleObject? source)
    {
        HandOver(
            (spell, creep, source),
            static (tracker, e) => tracker.GetQuestTracker(e.spell).SpellAppliedOnUnit(e.spell, e.creep, e.source));
        HandOver((spell, creep), static (tracker, e) => tracker.Events.SpellApplied(tracker, e.creep, e.spell));
    }

    public void TrackDealtDamage(BaseBattleObject? source, Creep creep, NFloat damage)
    {
        if (creep.IsWizardly)
        {
            var taken = (float)MathNFloat.Min(damage, creep.CurrentHealth);
            if (creep.Owner == CreepOwner.RightPlayer)
                rightPlayerDamageTotal += taken;
            else if (creep.Owner == CreepOwner.LeftPlayer)
                leftPlayerDamageTotal += taken;
        }
        ReportToQuests(UserEventType.Damage, source, creep, damage);
        var hit = (source, creep, damage);
        HandOver(hit, static (tracker, e) => tracker.Events.DamageDealt(tracker, e.source, e.creep, e.damage));
        if (creep is WizardCreep)
            HandOver(hit, static (tracker, e) => tracker.Events.DamageWizard(tracker, e.source, e.creep, e.damage));
        else if (creep is WizardDefenseTowerCreep)
            HandOver(hit, static (tracker, e) => tracker.Events.DamageTower(tracker, e.source, e.creep, e.damage));
    }

    public void TrackHealingDone(BaseBattleObject? source, Creep creep, NFloat healing)
    {
        ReportToQuests(UserEventType.Heal, source, creep, healing);
        HandOver(
            (source, creep, healing), static (tracker, e) => tracker.Events.HealingDone(tracker, e.source, e.creep, e.healing));
    }

    public void TrackChargeInterrupt(Creep creep, Spell spell) => HandOver(
        (creep, spell), static (tracker, e) => tracker.Events.UnitChargeFinished(tracker, e.creep, e.spell, null, NFloat.Zero));

    public void TrackChargeEnd(Creep creep, Creep target, NFloat damage) => HandOver(
        (creep, target, damage),
        static (tracker, e) => tracker.Events.UnitChargeFinished(tracker, e.creep, null, e.target, e.damage));

    public void TrackBattleEnd(CreepOwner winner)
    {
        HandOver(winner, static (tracker, owner) => tracker.Events.WizardHealthLeft(tracker, owner));
        HandOver(winner, static (tracker, _) => tracker.Events.TrackAllEvents(tracker));
        TrackTowersLeft(CreepOwner.LeftPlayer, LeftPlayerId);
        TrackTowersLeft(CreepOwner.RightPlayer, RightPlayerId);
    }

    private void ReportToQuests(UserEventType kind, BaseBattleObject? source, Creep creep, NFloat amount) =>
        HandOver((kind, source, creep, amount), static (tracker, e) =>
        {
            tracker.GetQuestTracker(CreepOwner.LeftPlayer).HealthChanged(e.kind, e.source, e.creep, e.amount);
            tracker.GetQuestTracker(CreepOwner.RightPlayer).HealthChanged(e.kind, e.source, e.creep, e.amount);
        });

    private void TrackTowersLeft(CreepOwner owner, long userId)
    {
        HandOver(
            (userId, Controller.GetUpperTower(owner)),
            static (tracker, e) => tracker.Events.WizardTowerHealthLeft(tracker, e.userId, e.Item2));
        HandOver(
            (userId, Controller.GetBottomTower(owner)),
            static (tracker, e) => tracker.Events.WizardTowerHealthLeft(tracker, e.userId, e.Item2));
    }

    private void HandOver<T>(T what, Action<BattleTracker, T> receiver)
    {
        try
        {
            receiver(this, what);
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception while a battle event was tracked", exception);
        }
    }

    private static T BySide<T>(CreepOwner owner, T left, T right) where T : struct => owner switch
    {
        CreepOwner.LeftPlayer => left,
        CreepOwner.RightPlayer => right,
        _ => default,
    };
}
