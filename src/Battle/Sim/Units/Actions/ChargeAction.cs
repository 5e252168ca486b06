/*
 * Moves a unit towards its target and reports what it runs into. A factory method sets target and
 * speed, Execute then moves the unit step by step, and HitObject tests its current position. Both
 * need a target that is not null. Execute does not look at HitObject, so ending the charge is left
 * to other code.
 */
namespace Gloamcraft.Battle;

/// <summary>Runs at the target. A unit that is charging takes half the damage from other units.</summary>
public sealed class ChargeAction : SingleTargetCreepAction
{
    /// <summary>A multiple of the unit's walk speed.</summary>
    private NFloat speed;

    public override CreepActionType ActionType => CreepActionType.Charge;

    public static ChargeAction Create(Creep creep, NFloat speed, Creep? target)
    {
        var action = CreepActionFactory<ChargeAction>.Create(creep);
        action.Target = target;
        action.speed = speed;
        return action;
    }

    public static ChargeAction ChargeAtClosestEnemy(Creep creep, NFloat speed, bool skipAgroRange)
    {
        var action = CreepActionFactory<ChargeAction>.Create(creep);
        action.speed = speed;
        // A valid target that the action already has is kept. The search runs only without one.
        if (!creep.IsValidAttackTarget(action.Target))
            action.Target = creep.Controller!.FindNearestOpponent(creep, skipAgroRange);
        return action;
    }

    /// <summary>The object that the charge hits: its target, or the first obstacle in its path.</summary>
    public PhysicalBattleObject? HitObject
    {
        get
        {
            var creep = Creep!;
            if (creep.IsInTouchRange(Target!))
                return Target;
            var obstacles = creep.Controller!.Obstacles;
            if (obstacles.Count == 0)
                return null;
            // The probe lies one PhysicalSize ahead of the unit, towards the target. If several
            // obstacles touch the circle around it, their list order decides.
            var probe = creep.Position + (Target!.Position - creep.Position).normalized * creep.PhysicalSize;
            for (var i = 0; i < obstacles.Count; i++)
            {
                if (obstacles[i].CanCollideWith(creep) && obstacles[i].IsCollidingCircle(probe, creep.collisionRadius))
                    return obstacles[i];
            }
            return null;
        }
    }

    protected override void Execute(NFloat dT)
    {
        var creep = Creep!;
        // With speed 2, dT 0.05 and walk speed 1.5, the step is 0.15. A unit closer than that
        // lands exactly on the target instead of overshooting it.
        var step = speed * dT * creep.WalkSpeed;
        if (NVector2.Distance(creep.Position, Target!.Position) < step)
            creep.Position = Target.Position;
        else
            creep.Position += creep.Forward * step;
        creep.ApplyIgnoreCollision();
    }
}
