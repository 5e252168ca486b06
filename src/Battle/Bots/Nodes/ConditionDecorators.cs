namespace Gloamcraft.Battle;

/// <summary>Runs the child only while the predicate does not hold.</summary>
public class FailIfDecorator<T> : Decorator<T>
{
    public FailIfDecorator(object childBehaviour, Predicate<T> conditionWhenToFail) : base(childBehaviour)
    {
        ArgumentNullException.ThrowIfNull(conditionWhenToFail);
        ConditionWhenToFail = conditionWhenToFail;
    }

    public Predicate<T> ConditionWhenToFail { get; set; }

    protected override Status UpdateChild(Behaviour<T> childBehaviour) =>
        ConditionWhenToFail(Owner) ? Status.Failure : childBehaviour.Tick();
}

/// <summary>Returns success instead of Running once the predicate holds. The child is not stopped.</summary>
public class SucceedIfDecorator<T> : Decorator<T>
{
    public SucceedIfDecorator(object childBehaviour, Predicate<T> conditionToSatisfy) : base(childBehaviour)
    {
        ArgumentNullException.ThrowIfNull(conditionToSatisfy);
        ConditionToSatisfy = conditionToSatisfy;
    }

    public Predicate<T> ConditionToSatisfy { get; set; }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        var result = childBehaviour.Tick();
        return result == Status.Running && ConditionToSatisfy(Owner) ? Status.Success : result;
    }
}

/// <summary>Runs the child only while all its predicates hold.</summary>
public class FailIfAtLeastOneConditionFailsDecorator<T> : Decorator<T>
{
    public FailIfAtLeastOneConditionFailsDecorator(
        object childBehaviour, Predicate<T> conditionWhenToFail1, Predicate<T>? conditionWhenToFail2 = null,
        Predicate<T>? conditionWhenToFail3 = null, Predicate<T>? conditionWhenToFail4 = null) : base(childBehaviour)
    {
        AreConditionsValid(conditionWhenToFail1, conditionWhenToFail2, conditionWhenToFail3, conditionWhenToFail4);
        ConditionWhenToFail1 = conditionWhenToFail1;
        ConditionWhenToFail2 = conditionWhenToFail2;
        ConditionWhenToFail3 = conditionWhenToFail3;
        ConditionWhenToFail4 = conditionWhenToFail4;
    }

    public Predicate<T> ConditionWhenToFail1 { get; set; }
    public Predicate<T>? ConditionWhenToFail2 { get; set; }
    public Predicate<T>? ConditionWhenToFail3 { get; set; }
    public Predicate<T>? ConditionWhenToFail4 { get; set; }

    public static void AreConditionsValid(
        Predicate<T>? conditionWhenToFail1, Predicate<T>? conditionWhenToFail2, Predicate<T>? conditionWhenToFail3,
        Predicate<T>? conditionWhenToFail4)
    {
        ArgumentNullException.ThrowIfNull(conditionWhenToFail1);
        if (conditionWhenToFail2 == null && conditionWhenToFail3 != null
            || conditionWhenToFail3 == null && conditionWhenToFail4 != null)
        {
            throw new ArgumentException("null condition cannot be followed by not null condition");
        }
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour) =>
        ConditionWhenToFail1(Owner) && Holds(ConditionWhenToFail2) && Holds(ConditionWhenToFail3) && Holds(ConditionWhenToFail4)
            ? childBehaviour.Tick()
            : Status.Failure;

    private bool Holds(Predicate<T>? condition) => condition == null || condition(Owner);
}

/// <summary>Restarts the child after each success until the predicate holds.</summary>
public class RunUntilConditionSucceedsDecorator<T> : Decorator<T>
{
    private readonly Predicate<T> condition;

    public RunUntilConditionSucceedsDecorator(object childBehaviour, Predicate<T> condition) : base(childBehaviour)
    {
        ArgumentNullException.ThrowIfNull(condition);
        this.condition = condition;
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        var result = childBehaviour.Tick();
        return result == Status.Success && !condition(Owner) ? Status.Running : result;
    }
}
