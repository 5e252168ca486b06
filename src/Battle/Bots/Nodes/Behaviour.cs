namespace Gloamcraft.Battle;

public abstract class BehaviourBase
{
    protected static readonly NLogger Logger = new("Vorhale._Talvern.DecomposedAI.Util.BehaviourTrees.Behaviour");
}

/// <summary>
/// A node of a behaviour tree. Parents run it only through <see cref="Tick"/>, which calls the hooks around
/// <see cref="Update"/>. A node that returns Running is resumed in the next tick.
/// </summary>
public abstract partial class Behaviour<T> : BehaviourBase, IBehaviourTree<T>
{
    private T owner = default!;
    private List<Predicate<T>>? entryConditions;
    private List<Predicate<T>>? abortConditions;
    private List<Action<T>>? onUpdatingActions;
    private List<Action<T, Status>>? onTerminatedActions;
    private List<Action<T>>? onCleanedUpActions;
    private Status status;

    /// <summary>The agent that the node acts for. Parents pass their owner to their children.</summary>
    public virtual T Owner
    {
        get => owner;
        set => owner = value;
    }

    public virtual Status Status => status;

    public bool IsRunning => Status == Status.Running;
    public bool IsTerminated => Status is not (Status.Running or Status.NotInitialized);

    public Status Tick()
    {
        if (!IsRunning)
            OnInitialize();
        status = UpdateTemplate();
        if (!IsRunning)
            TerminateTemplate(Status);
        return Status;
    }

    /// <summary>Stops the node, whether it was running or not.</summary>
    public virtual void Abort()
    {
        status = Status.Aborted;
        TerminateTemplate(Status.Aborted);
    }

    /// <summary>Clears the status without calling any hook.</summary>
    public virtual void Reset() => status = Status.NotInitialized;

    public virtual bool CanAbort() => !IsRunning || AreConditionsMet(abortConditions);

    public virtual bool CanEnter() => IsRunning || AreConditionsMet(entryConditions);

    /// <summary>Does the node's work for this tick.</summary>
    protected abstract Status Update();

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnTerminate(Status status)
    {
    }

    protected virtual void OnCleanUp()
    {
    }

    public virtual string Print(int indent) => throw new NotImplementedException("Cant print for " + GetType().Name);

    public void Cleanup()
    {
        OnCleanUp();
        for (var i = 0; i < onCleanedUpActions?.Count; i++)
            onCleanedUpActions[i](Owner);
    }

    protected bool AreConditionsMet(List<Predicate<T>>? conditions)
    {
        for (var i = 0; i < conditions?.Count; i++)
        {
            if (!conditions[i](Owner))
                return false;
        }

        return true;
    }

    protected Status UpdateTemplate()
    {
        for (var i = 0; i < onUpdatingActions?.Count; i++)
            onUpdatingActions[i](Owner);
        return Update();
    }

    protected void TerminateTemplate(Status result)
    {
        OnTerminate(result);
        for (var i = 0; i < onTerminatedActions?.Count; i++)
            onTerminatedActions[i](Owner, result);
    }
}
