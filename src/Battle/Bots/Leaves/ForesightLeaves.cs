namespace Gloamcraft.Battle;

/// <summary>Plays a unit in the bot's weakest lane when strong enemies are close to its wizard there.</summary>
public class PlayUnitInPressedLaneBehaviour(
    SpellType creepType, int pressureSizeInWarriors, PlayUnitInPressedLaneBehaviour.SpawnCreepDist creepDist,
    float damageHealthFactor)
    : WizardBehaviour
{
    public enum SpawnCreepDist
    {
        MaxDist = 0,
        MinDist = 1,
    }

    private readonly NFloat damageHealthFactor = damageHealthFactor;

    protected override Status Update()
    {
        var lane = MetaDeckCommon.PickWeakestLane(Side, EnemySide, 1.5f);
        if (lane == null || !IsPressed(EnemyCreeps(lane)))
            return Status.Failure;
        foreach (var card in Hand)
        {
            if (card.SpellType != creepType)
                continue;
            var distance = creepDist == SpawnCreepDist.MinDist ? NFloat.Zero : MaxDistance(card, lane);
            if (card.AlreadyScheduled || !card.CanBePlayed)
                continue;
            ScheduleSpellCasting(card, SummonPosition(card, lane, distance));
            return Status.Success;
        }
        return Status.Failure;
    }

    /// <summary>
    /// True when an enemy is within a Fire Witch's range of the wizard, and the enemies together are as strong as the given
    /// number of warriors of their level.
    /// </summary>
    private bool IsPressed(List<Creep> enemies)
    {
        var range = (NFloat)UnitTypeLookup.Settings(UnitType.FireWitch)!.AttackSettings!.AttackRange
            * SettingsProvider.DefaultProvider.GeneralBattleSettings!.RangedAttackMultiplier;
        var wizardX = MyWizardCreep.Position.x;
        if (!enemies.Exists(creep => MathNFloat.Abs(creep.Position.x - wizardX) <= range))
            return false;
        var leader = enemies[0];
        foreach (var creep in enemies)
        {
            if (creep.LevelInfo.Level > leader.LevelInfo.Level)
                leader = creep;
        }

        var warrior = UnitTypeLookup.Settings(UnitType.Melee)!;
        var threshold = pressureSizeInWarriors
            * (warrior.AttackFor(leader.LevelInfo) * damageHealthFactor + warrior.MaxHealthFor(leader.LevelInfo));
        return UtilThink.HealthDamageFactor(enemies, damageHealthFactor) >= threshold;
    }
}

/// <summary>Plays the most expensive unit card that is affordable soon, or saves mana for it.</summary>
public class PlayStrongestCreepOnWeakestLaneInNextXSeconds(NFloat seconds, bool alwaysPlayOnStrongest) : WizardBehaviour
{
    protected override Status Update()
    {
        if (MostExpensiveCard() is not { } card)
            return Status.Failure;
        var isLeader = card.SpellType == SpellType.SpawnUnit_ArcherLeader;
        var lane = alwaysPlayOnStrongest || isLeader
            ? MetaDeckCommon.PickStrongestLane(Side, EnemySide, 0.3f)
            : MetaDeckCommon.PickWeakestLaneWithoutSwarm(Side, EnemySide)
                ?? MetaDeckCommon.PickWeakestLane(Side, EnemySide, 1.5f);
        if (lane == null)
            return Status.Failure;
        return SummonOrSave(card, lane, isLeader ? NFloat.Zero : MaxDistance(card, lane));
    }

    private CardInfo? MostExpensiveCard()
    {
        CardInfo? best = null;
        foreach (var card in Hand)
        {
            if (card.SecondsUntilAvailable > seconds || UtilThink.NotToPlayUnits.Contains(card.UnitToSpawn)
                || !UtilThink.IsUnitCard(card))
            {
                continue;
            }

            if (best == null || card.ManaCost > best.ManaCost)
                best = card;
        }
        return best;
    }
}

/// <summary>Casts nothing. Succeeds when it is worth waiting for the mana of a card.</summary>
public class WaitForMoreManaBehaviour(NFloat waitMaxSeconds) : WizardBehaviour
{
    protected override Status Update() => Answer(Hand.Exists(
        card => card.ManaCost < WizardPlayer.MaxMana && !card.CanBePlayed && card.SecondsUntilAvailable <= waitMaxSeconds));
}
