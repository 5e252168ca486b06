namespace Gloamcraft.Battle;

public enum Policy
{
    RequireOne = 0,
    RequireAll = 1,
}

/// <summary>Runs all its children in the same tick.</summary>
public class Parallel<T> : Composite<T>
{
    private Policy successPolicy;
    private Policy failurePolicy;

    public Parallel() : this(Policy.RequireAll)
    {
    }

    public Parallel(Policy successPolicy) => SuccessPolicy = successPolicy;

    /// <summary>Setting the success policy sets the failure policy to the other value.</summary>
    public Policy SuccessPolicy
    {
        get => successPolicy;
        set
        {
            if (IsRunning)
                throw new InvalidOperationException("You can't change the success policy of a Parallel while it is running!");
            successPolicy = value;
            failurePolicy = value == Policy.RequireAll ? Policy.RequireOne : Policy.RequireAll;
        }
    }

    public override bool CanEnter()
    {
        if (Count == 0 || !base.CanEnter())
            return false;
        var enterable = 0;
        for (var i = 0; i < Count; i++)
        {
            if (this[i].CanEnter())
                enterable++;
        }

        return successPolicy == Policy.RequireAll ? enterable == Count : enterable > 0;
    }

    /// <summary>A child that has finished is not run again, but its result still counts.</summary>
    protected override Status Update()
    {
        int succeeded = 0, failed = 0;
        for (var i = 0; i < Count; i++)
        {
            var child = this[i];
            if (!child.IsTerminated)
                child.Tick();
            if (child.Status == Status.Success)
            {
                if (successPolicy == Policy.RequireOne)
                    return Status.Success;
                succeeded++;
            }
            else if (child.Status == Status.Failure)
            {
                if (failurePolicy == Policy.RequireOne)
                    return Status.Failure;
                failed++;
            }
        }
        if (successPolicy == Policy.RequireAll && succeeded == Count)
            return Status.Success;
        return failurePolicy == Policy.RequireAll && failed == Count ? Status.Failure : Status.Running;
    }

    protected override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        for (var i = 0; i < Count; i++)
        {
            if (this[i].IsRunning)
                this[i].Abort();
        }
    }
}
