/*
 * Provides decorators that tick one child again and again inside a single tick of their own. Both
 * loops go on only while the child ends with Success or Failure. Running or Aborted leaves the
 * loop at once and is passed up, so that a later tick can resume a running child. Repeater keeps
 * its count in a field to survive such a pause, while the until-status variant remembers nothing
 * between ticks.
 */
namespace Gloamcraft.Battle;

/// <summary>Runs the child a number of times within one tick if possible. A failure counts as a run.</summary>
public class Repeater<T> : Decorator<T>
{
    /// <summary>
    /// Marks a count that was never set. The setter rejects values below 1, so this value cannot
    /// come back once a count is given.
    /// </summary>
    private const int DefaultNumberOfTimesToRepeat = -1;

    private int timesExecuted;
    private int numberOfTimesToRepeat = DefaultNumberOfTimesToRepeat;

    public Repeater()
    {
    }

    public Repeater(int numberOfTimesToRepeat) => NumberOfTimesToRepeat = numberOfTimesToRepeat;

    public Repeater(object childBehaviour, int numberOfTimesToRepeat) : base(childBehaviour) =>
        NumberOfTimesToRepeat = numberOfTimesToRepeat;

    public int NumberOfTimesToRepeat
    {
        get => numberOfTimesToRepeat;
        set
        {
            if (value < 1)
                throw new ArgumentOutOfRangeException(nameof(value), "Must be positive.");
            numberOfTimesToRepeat = value;
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        timesExecuted = 0;
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        if (numberOfTimesToRepeat == DefaultNumberOfTimesToRepeat)
            return Status.Failure;
        // With a count of 3 and a child that succeeds once and then returns Running, the field
        // stays at 1, and the following ticks need two more completed runs.
        while (timesExecuted < numberOfTimesToRepeat)
        {
            var result = childBehaviour.Tick();
            if (result is not (Status.Success or Status.Failure))
                return result;
            timesExecuted++;
        }
        return Status.Success;
    }
}

/// <summary>Runs the child until it ends with the given status.</summary>
public class RepeatUntilStatusSatisfiedDecorator<T> : Decorator<T>
{
    /// <summary>
    /// Limits the runs of a child that never ends with the wanted status, which would otherwise block the battle.
    /// </summary>
    private const int MostRunsInOneTick = 1000;

    public RepeatUntilStatusSatisfiedDecorator()
    {
    }

    public RepeatUntilStatusSatisfiedDecorator(Status statusToSatisfy) => StatusToSatisfy = statusToSatisfy;

    public RepeatUntilStatusSatisfiedDecorator(object childBehaviour, Status statusToSatisfy) : base(childBehaviour) =>
        StatusToSatisfy = statusToSatisfy;

    public Status StatusToSatisfy { get; set; }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        // The parameterless constructor leaves the property at NotInitialized, the enum's zero
        // value. The child is not ticked until a status is set.
        if (StatusToSatisfy == Status.NotInitialized)
            return Status.Failure;
        for (var run = 0; run < MostRunsInOneTick; run++)
        {
            var result = childBehaviour.Tick();
            if (result is not (Status.Success or Status.Failure))
                return result;
            if (result == StatusToSatisfy)
                return Status.Success;
        }
        // The run counter is local, so the next tick gets 1000 runs again.
        return Status.Running;
    }
}

/// <summary>
/// The child's Failure comes out as Success, because the base reports that the wanted status was
/// reached.
/// </summary>
public class RepeatUntilFail<T> : RepeatUntilStatusSatisfiedDecorator<T>
{
    public RepeatUntilFail() : base(Status.Failure)
    {
    }

    public RepeatUntilFail(object childBehaviour) : base(childBehaviour, Status.Failure)
    {
    }
}

public class RepeatUntilSucceed<T> : RepeatUntilStatusSatisfiedDecorator<T>
{
    public RepeatUntilSucceed() : base(Status.Success)
    {
    }

    public RepeatUntilSucceed(object childBehaviour) : base(childBehaviour, Status.Success)
    {
    }
}
