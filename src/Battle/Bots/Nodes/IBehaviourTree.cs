namespace Gloamcraft.Battle;

/// <summary>The operations that every node of a behaviour tree has.</summary>
public interface IBehaviourTree<T>
{
    Behaviour<T> OnUpdating(Action<T> action);
    Behaviour<T> OnTerminated(Action<T, Status> action);
    Behaviour<T> OnCleanedUp(Action<T> action);

    Behaviour<T> EnterIf(
        Predicate<T> condition1, Predicate<T>? condition2 = null, Predicate<T>? condition3 = null,
        Predicate<T>? condition4 = null);

    Behaviour<T> Until(Predicate<T> condition);
    Behaviour<T> SucceedIf(Predicate<T> condition);
    Behaviour<T> FailIf(Predicate<T> condition);

    Behaviour<T> EnterAndRunIf(
        Predicate<T> condition1, Predicate<T>? condition2 = null, Predicate<T>? condition3 = null,
        Predicate<T>? condition4 = null);

    Behaviour<T> InterruptibleWhen(Predicate<T> condition);
    void OnUpdatingActionsAdd(Action<T> action);
    void OnTerminatedActionsAdd(Action<T, Status> action);
    void OnCleanedUpActionsAdd(Action<T> action);
    void AbortConditionsAdd(Predicate<T> condition);
    void EntryConditionsAdd(Predicate<T> condition);
    void ClearAbortConditions();
    void ClearEntryConditions();
    T Owner { get; set; }
    Status Status { get; }
    Status Tick();
    void Abort();
    void Reset();
    bool IsTerminated { get; }
    bool IsRunning { get; }
    bool CanAbort();
    bool CanEnter();
    void Cleanup();
}
