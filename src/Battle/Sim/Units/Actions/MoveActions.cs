/*
 * Moves a unit by a small step in each tick, computed from a speed and the tick length.
 * Creep.OnAct runs the unit's current action, and the step is written straight to the unit's
 * position. The translation ends itself by making the unit idle; the other actions here stay
 * current until something assigns another one.
 */
namespace Gloamcraft.Battle;

/// <summary>Walks forward along the lane.</summary>
public sealed class MoveStraightForwardAction : ReusableCreepAction
{
    public override CreepActionType ActionType => CreepActionType.Move;

    protected override void Execute(NFloat dT) =>
        Creep!.Position += CreepOwnerUtil.BattlefieldForward(Creep.Owner).normalized * Creep.WalkSpeed * dT;
}

/// <summary>Walks forward until the target is within attack range. The unit stays in its lane.</summary>
public sealed class MoveTowardTargetAction : SingleTargetCreepAction
{
    public override CreepActionType ActionType => CreepActionType.Move;

    /// <summary>
    /// If the unit already runs this type, the same object gets the new target, and Rethink then
    /// sees no change of action.
    /// </summary>
    public static MoveTowardTargetAction Create(Creep creep, Creep target)
    {
        var action = CreepActionFactory<MoveTowardTargetAction>.Create(creep);
        action.Target = target;
        return action;
    }

    protected override void Execute(NFloat dT)
    {
        var creep = Creep!;
        var x = creep.Position.x + creep.ForwardX * (creep.WalkSpeed * dT);
        var targetX = Target!.Position.x;
        var range = creep.AttackRange;
        // A step that would end too close is set to exactly the range, which IsInAttackRange still
        // accepts. With the target at 10 and a range of 2, a step from 7.5 to 8.5 ends at 8.
        if (MathNFloat.Abs(x - targetX) < range)
            x = x > targetX ? targetX + range : targetX - range;
        creep.Position.x = x;
    }
}

/// <summary>Walks to a position and stays there.</summary>
public sealed class MoveToPointAction : ReusableCreepAction
{
    public NVector2 TargetPoint { get; set; }

    /// <summary>
    /// Arrival only changes the reported type; the action stays current and walks again if the unit
    /// is moved away.
    /// </summary>
    public override CreepActionType ActionType => ReachedPoint ? CreepActionType.Idle : CreepActionType.Move;

    public bool ReachedPoint => Creep == null || Creep.Position.Approximately(TargetPoint);

    protected override void Execute(NFloat dT)
    {
        if (ReachedPoint)
            return;
        Creep!.Position = NVector2.MoveTowards(Creep.Position, TargetPoint, Creep.WalkSpeed * dT);
    }

    protected override void OnRelease()
    {
        TargetPoint = default;
        base.OnRelease();
    }
}

/// <summary>Moves the unit to a position at a given speed and then leaves it idle.</summary>
public sealed class TranslateAction : ReusableCreepAction
{
    private NFloat speed;
    private NFloat acceleration;
    private NFloat maxSpeed;

    public NVector2 TargetPoint { get; set; }
    public override CreepActionType ActionType => CreepActionType.Move;

    public static TranslateAction Create(Creep creep, NFloat speed, NVector2 target, NFloat acceleration)
    {
        var action = CreepActionFactory<TranslateAction>.Create(creep);
        action.speed = speed;
        action.TargetPoint = target;
        action.acceleration = acceleration;
        action.maxSpeed = NFloat.MaxValue;
        return action;
    }

    protected override void Execute(NFloat dT)
    {
        if (speed > maxSpeed)
            speed = maxSpeed;
        var creep = Creep!;
        if (NVector2.Distance(creep.Position, TargetPoint) < dT * speed)
        {
            creep.Position = TargetPoint;
            // The setter releases this action, so the position is set first and nothing may use
            // the action's fields afterwards.
            creep.CurrentAction = DoNothingCreepAction.Instance;
            return;
        }
        creep.Position += creep.Forward * (speed * dT);
        creep.ApplyIgnoreCollision();
        // The new speed counts from the next tick: with a speed of 2, an acceleration of 4 and
        // ticks of 0.5, the steps are 1 and then 2.
        speed += acceleration * dT;
    }

    protected override void OnRelease()
    {
        TargetPoint = default;
        base.OnRelease();
    }
}
