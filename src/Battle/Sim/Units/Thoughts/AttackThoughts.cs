namespace Gloamcraft.Battle;

/// <summary>Attacks the brain's target if it is valid and in range.</summary>
public class AttackCreepThought : AiThought
{
    public override CreepAction? TryToSetAction() => TryAttack(Creep!, Creep!.Brain.Target);

    public static AttackCreepAction? TryAttack(Creep creep, Creep? target) =>
        creep.IsValidAttackTarget(target) && creep.IsInAttackRange(target) ? Attack(creep, target!) : null;

    public static CreepAction? MoveOrAttack(Creep creep, Creep? target)
    {
        if (!creep.IsValidAttackTarget(target))
            return null;
        if (TryAttack(creep, target) is { } attack)
            return attack;
        return creep.CanMove ? MoveTowardTargetAction.Create(creep, target!) : null;
    }

    internal static AttackCreepAction Attack(Creep creep, Creep target)
    {
        var action = CreepActionFactory<AttackCreepAction>.Create(creep);
        action.Target = target;
        return action;
    }
}

/// <summary>Continues the current attack. Once the hit has been dealt, the attack is always completed.</summary>
public sealed class ContinueLastAttackThought : AiThought
{
    public override CreepAction? TryToSetAction()
    {
        var creep = Creep!;
        if (creep.CurrentAction is not AttackCreepAction attack || creep.AttackProgress > NFloat.One)
            return null;
        // A unit that attacks a wizard switches to any enemy that comes within reach.
        if (attack.Target is WizardCreep && creep.Brain.Target is { } other && other != attack.Target)
        {
            attack.Target = other;
            attack.RestartAttack();
        }
        if (attack.AttackPerformed)
            return attack;
        // The range check uses the brain's target, which may differ from the target of the attack. An attack on an enemy that
        // has moved back therefore continues while another enemy is in range.
        if (creep.IsValidAttackTarget(attack.Target) && creep.IsInAttackRange(creep.Brain.Target))
            return attack;
        creep.EventHappened(ViewEventType.AttackInterrupt, null);
        return null;
    }
}

/// <summary>Attacks an obstacle that blocks the unit's path.</summary>
public sealed class AttackObstacleCreepThought : AiThought
{
    public override CreepAction? TryToSetAction()
    {
        var creep = Creep!;
        var obstacles = creep.Controller!.Obstacles;
        if (obstacles.Count == 0)
            return null;
        var probe = creep.Position + creep.Forward * creep.PhysicalSize;
        for (var i = 0; i < obstacles.Count; i++)
        {
            if (obstacles[i] is Creep obstacle && obstacle.CanCollideWith(creep)
                && obstacle.IsCollidingCircle(probe, creep.collisionRadius))
            {
                return AttackCreepThought.Attack(creep, obstacle);
            }
        }
        return null;
    }
}

/// <summary>Heals the brain's target or walks towards it. Healing is an attack with negative damage.</summary>
public sealed class HealTargetThought : AiThought
{
    public override CreepAction? TryToSetAction()
    {
        var creep = Creep!;
        if (creep.CurrentAction is AttackCreepAction { Finished: false } running && creep.IsValidHealTarget(running.Target))
            return running;
        var target = creep.Brain.Target;
        if (target == null)
            return null;
        if (creep.IsInAttackRange(target))
            return target.CurrentHealthPercent >= NFloat.One ? null : AttackCreepThought.Attack(creep, target);
        return creep.CanMove ? MoveTowardTargetAction.Create(creep, target) : null;
    }
}
