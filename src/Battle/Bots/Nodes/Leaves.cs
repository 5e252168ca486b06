namespace Gloamcraft.Battle;

/// <summary>Succeeds while its predicate holds. The predicate is evaluated again when a parent wants to enter the node.</summary>
public class Condition<T> : Behaviour<T>
{
    [ThreadStatic] private static Condition<T>? staticCondition;

    internal static Condition<T> StaticCondition => staticCondition ??= new();

    private Predicate<T>? isConditionSatisfied;

    public Condition()
    {
    }

    public Condition(Predicate<T> isConditionSatisfied) => IsConditionSatisfied = isConditionSatisfied;

    public Predicate<T> IsConditionSatisfied
    {
        get => isConditionSatisfied!;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            isConditionSatisfied = value;
        }
    }

    public override bool CanEnter() => base.CanEnter() && Update() == Status.Success;

    protected override Status Update() => OnUpdated(isConditionSatisfied!(Owner) ? Status.Success : Status.Failure);

    protected virtual Status OnUpdated(Status status) => status;
}

public class Negation<T> : Condition<T>
{
    private readonly Condition<T> negatedCondition;

    public Negation(Condition<T> negatedCondition) : base(owner => !negatedCondition.IsConditionSatisfied(owner))
    {
        this.negatedCondition = negatedCondition;
        Owner = negatedCondition.Owner;
    }

    public override T Owner
    {
        get => base.Owner;
        set
        {
            negatedCondition.Owner = value;
            base.Owner = value;
        }
    }
}

/// <summary>Runs one action and succeeds.</summary>
public class InstantAction<T> : Behaviour<T>
{
    [ThreadStatic] private static InstantAction<T>? staticAction;

    internal static InstantAction<T> StaticAction => staticAction ??= new();

    private Action<T>? actionToPerform;

    public Action<T> ActionToPerform
    {
        get => actionToPerform!;
        set
        {
            ArgumentNullException.ThrowIfNull(value);
            actionToPerform = value;
        }
    }

    protected override Status Update()
    {
        if (actionToPerform == null)
            return Status.Failure;
        actionToPerform(Owner);
        return Status.Success;
    }
}

public static class DetermineBehaviour
{
    /// <summary>Always draws one random number, whatever the probability.</summary>
    public static bool flipCoin(NFloat probability, RandomnessProvider randomnessProvider) =>
        randomnessProvider.Range(NFloat.Zero, NFloat.One) < probability;
}
