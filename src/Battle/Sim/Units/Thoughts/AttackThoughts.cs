namespace Gloamcraft.Battle;

/// <summary>Attacks the brain's target when it is valid and in range.</summary>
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

/// <summary>Goes on with the running attack: always to its end once the blow was struck.</summary>
public sealed class ContinueLastAttackThought : AiThought
{
    public override CreepAction? TryToSetAction()
    {
        var creep = Creep!;
        if (creep.CurrentAction is not AttackCreepAction attack || creep.AttackProgress > NFloat.One)
            return null;
        // A unit that beats on a wizard turns to whoever comes before it.
        if (attack.Target is WizardCreep && creep.Brain.Target is { } other && other != attack.Target)
        {
            attack.Target = other;
            attack.RestartAttack();
        }
        if (attack.AttackPerformed)
            return attack;
        // The range is asked of the brain's target, which may be another by now: a swing at one who has stepped back goes on
        // while somebody is in reach.
        if (creep.IsValidAttackTarget(attack.Target) && creep.IsInAttackRange(creep.Brain.Target))
            return attack;
        creep.EventHappened(ViewEventType.AttackInterrupt, null);
        return null;
    }
}

/// <summary>Attacks an obstacle that the unit is about to walk into.</summary>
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

/// <summary>Heals the brain's target, or walks to it. Healing is an attack with negative damage.</summary>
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
