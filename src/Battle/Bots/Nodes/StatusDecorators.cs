/*
 * Changes the status that a child reports to its parent. Inverter maps the child's own result, so
 * Running and Aborted pass through and an unfinished child can be resumed. ForceStatusDecorator
 * discards the result and returns its property, which Failer and Succeeder preset through the
 * constructor.
 */
namespace Gloamcraft.Battle;

/// <summary>Swaps success and failure.</summary>
public class Inverter<T> : Decorator<T>
{
    public Inverter()
    {
    }

    public Inverter(object childBehaviour) : base(childBehaviour)
    {
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour) => childBehaviour.Tick() switch
    {
        Status.Success => Status.Failure,
        Status.Failure => Status.Success,
        var other => other,
    };
}

/// <summary>Runs the child and returns a fixed status, whatever the child's result is.</summary>
public class ForceStatusDecorator<T> : Decorator<T>
{
    public ForceStatusDecorator()
    {
    }

    public ForceStatusDecorator(Status statusToForce) => StatusToForce = statusToForce;

    public ForceStatusDecorator(object childBehaviour, Status statusToForce) : base(childBehaviour) =>
        StatusToForce = statusToForce;

    public Status StatusToForce { get; set; }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        // NotInitialized is the enum's zero value and remains after the parameterless constructor.
        // The child is not ticked in that case.
        if (StatusToForce == Status.NotInitialized)
            return Status.Failure;
        childBehaviour.Tick();
        return StatusToForce;
    }
}

public class Failer<T> : ForceStatusDecorator<T>
{
    public Failer() : base(Status.Failure)
    {
    }

    public Failer(object childBehaviour) : base(childBehaviour, Status.Failure)
    {
    }
}

public class Succeeder<T> : ForceStatusDecorator<T>
{
    public Succeeder() : base(Status.Success)
    {
    }

    public Succeeder(object childBehaviour) : base(childBehaviour, Status.Success)
    {
    }
}
