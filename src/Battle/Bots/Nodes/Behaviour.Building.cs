/*
 * Configures a node through chained calls. Methods such as EnterIf, InterruptibleWhen and
 * OnUpdating change this node and return it, while Until, SucceedIf and the FailIf methods wrap it
 * in a new decorator and return that. The order of a chain therefore matters: whatever follows a
 * wrapping call applies to the decorator, not to the inner node.
 */
namespace Gloamcraft.Battle;

/// <summary>The enter conditions and callbacks of a node, with methods that can be chained.</summary>
public abstract partial class Behaviour<T>
{
    /// <summary>
    /// The lists are created on first access. Until then the fields are null, which the loops in
    /// Tick, Cleanup and the condition checks treat as empty.
    /// </summary>
    public ICollection<Predicate<T>> EntryConditions => entryConditions ??= new();
    public ICollection<Predicate<T>> AbortConditions => abortConditions ??= new();
    public ICollection<Action<T>> OnUpdatingActions => onUpdatingActions ??= new();
    public ICollection<Action<T, Status>> OnTerminatedActions => onTerminatedActions ??= new();
    public ICollection<Action<T>> OnCleanedUpActions => onCleanedUpActions ??= new();

    public void EntryConditionsAdd(Predicate<T> condition) => EntryConditions.Add(condition);

    public void AbortConditionsAdd(Predicate<T> condition) => AbortConditions.Add(condition);

    public void OnUpdatingActionsAdd(Action<T> action) => OnUpdatingActions.Add(action);

    public void OnTerminatedActionsAdd(Action<T, Status> action) => OnTerminatedActions.Add(action);

    public void OnCleanedUpActionsAdd(Action<T> action) => OnCleanedUpActions.Add(action);

    /// <summary>
    /// Without entry conditions CanEnter returns true, so clearing them opens the node. The field
    /// is used directly to avoid creating a list just to empty it.
    /// </summary>
    public void ClearEntryConditions() => entryConditions?.Clear();

    public void ClearAbortConditions() => abortConditions?.Clear();

    /// <summary>
    /// The action runs in every tick before Update, in the order of adding.
    /// </summary>
    public Behaviour<T> OnUpdating(Action<T> action)
    {
        OnUpdatingActionsAdd(action);
        return this;
    }

    /// <summary>
    /// The action runs after OnTerminate and receives the final status. Abort triggers it too, even
    /// on a node that wasn't running.
    /// </summary>
    public Behaviour<T> OnTerminated(Action<T, Status> action)
    {
        OnTerminatedActionsAdd(action);
        return this;
    }

    /// <summary>
    /// Only Cleanup calls these actions; finishing or aborting the node doesn't.
    /// </summary>
    public Behaviour<T> OnCleanedUp(Action<T> action)
    {
        OnCleanedUpActionsAdd(action);
        return this;
    }

    /// <summary>The node is entered only when all conditions hold.</summary>
    public Behaviour<T> EnterIf(
        Predicate<T> conditionDelegate1, Predicate<T>? conditionDelegate2 = null, Predicate<T>? conditionDelegate3 = null,
        Predicate<T>? conditionDelegate4 = null)
    {
        // Fails while the tree is being built, instead of later when CanEnter would call the null
        // delegate.
        ArgumentNullException.ThrowIfNull(conditionDelegate1);
        EntryConditionsAdd(conditionDelegate1);
        if (conditionDelegate2 != null)
            EntryConditionsAdd(conditionDelegate2);
        if (conditionDelegate3 != null)
            EntryConditionsAdd(conditionDelegate3);
        if (conditionDelegate4 != null)
            EntryConditionsAdd(conditionDelegate4);
        return this;
    }

    /// <summary>
    /// Limits CanAbort while the node runs: all added conditions must hold, and with none it can be
    /// aborted at any time. Abort itself doesn't check them.
    /// </summary>
    public Behaviour<T> InterruptibleWhen(Predicate<T> condition)
    {
        AbortConditionsAdd(condition);
        return this;
    }

    public Behaviour<T> Until(Predicate<T> condition) => new RunUntilConditionSucceedsDecorator<T>(this, condition);

    public Behaviour<T> SucceedIf(Predicate<T> condition) => new SucceedIfDecorator<T>(this, condition);

    public Behaviour<T> FailIf(Predicate<T> condition) => new FailIfDecorator<T>(this, condition);

    public Behaviour<T> FailIfAtLeastOneConditionFails(
        Predicate<T> condition1, Predicate<T>? condition2 = null, Predicate<T>? condition3 = null,
        Predicate<T>? condition4 = null) =>
        new FailIfAtLeastOneConditionFailsDecorator<T>(this, condition1, condition2, condition3, condition4);

    /// <summary>
    /// CanEnter ignores entry conditions once a node is running, so the same conditions also go to
    /// the decorator. EnterIf is called on that decorator because it is the node the parent
    /// receives.
    /// </summary>
    public Behaviour<T> EnterAndRunIf(
        Predicate<T> condition1, Predicate<T>? condition2 = null, Predicate<T>? condition3 = null,
        Predicate<T>? condition4 = null) =>
        FailIfAtLeastOneConditionFails(condition1, condition2, condition3, condition4)
            .EnterIf(condition1, condition2, condition3, condition4);
}
