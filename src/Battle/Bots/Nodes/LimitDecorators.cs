namespace Gloamcraft.Battle;

/// <summary>Allows the child a limited number of ticks in total.</summary>
public class Limiter<T> : Decorator<T>
{
    private const int DefaultMaxNumberOfCalls = -1;

    private int timesExecuted;
    private int maxNumberOfCalls = DefaultMaxNumberOfCalls;

    public Limiter()
    {
    }

    public Limiter(int maxNumberOfCalls) => MaxNumberOfCalls = maxNumberOfCalls;

    public Limiter(object childBehaviour, int maxNumberOfCalls) : base(childBehaviour) => MaxNumberOfCalls = maxNumberOfCalls;

    public int MaxNumberOfCalls
    {
        get => maxNumberOfCalls;
        set
        {
            if (value < 1)
                throw new ArgumentOutOfRangeException(nameof(value), "Must be positive.");
            maxNumberOfCalls = value;
        }
    }

    protected override void OnChildChanged(Behaviour<T> childBehaviour) => timesExecuted = 0;

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        if (maxNumberOfCalls == DefaultMaxNumberOfCalls || timesExecuted >= maxNumberOfCalls)
            return Status.Failure;
        var result = childBehaviour.Tick();
        timesExecuted++;
        return result;
    }
}

/// <summary>Retries a failing child in later ticks. After the last attempt it returns success.</summary>
public class LimitedNumberOfAttemptsDecorator<T> : Decorator<T>
{
    private readonly int numberOfAttempts;
    private int childTickedCounter;

    public LimitedNumberOfAttemptsDecorator(object childBehaviour, int numberOfAttempts) : base(childBehaviour)
    {
        if (numberOfAttempts <= 0)
            throw new ArgumentOutOfRangeException(nameof(numberOfAttempts), "Must be positive;");
        this.numberOfAttempts = numberOfAttempts;
    }

    public bool IsLimitReached { get; private set; }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        var result = childBehaviour.Tick();
        if (result == Status.Failure)
        {
            if (childTickedCounter < numberOfAttempts)
            {
                childTickedCounter++;
                return Status.Running;
            }
            IsLimitReached = true;
        }
        return IsLimitReached ? Status.Success : result;
    }
}

/// <summary>Allows the child a limited number of successes in total.</summary>
public class LimitedNumberOfSuccessfullAttemptsDecorator<T> : Decorator<T>
{
    private readonly int limitedNumberOfAttempts;
    private int numberOfAttempts;

    public LimitedNumberOfSuccessfullAttemptsDecorator(object childBehaviour, int limitedNumberOfAttempts) : base(childBehaviour)
    {
        if (limitedNumberOfAttempts < 1)
            throw new ArgumentOutOfRangeException(nameof(limitedNumberOfAttempts), "Must be positive.");
        this.limitedNumberOfAttempts = limitedNumberOfAttempts;
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        if (numberOfAttempts >= limitedNumberOfAttempts)
            return Status.Failure;
        var result = childBehaviour.Tick();
        if (result == Status.Success)
            numberOfAttempts++;
        return result;
    }
}

/// <summary>
/// Meant to stop the child with success after a time limit. The limit never takes effect, because nothing advances the ticks
/// of <see cref="Regulator"/>.
/// </summary>
public class LimitedExecutionTimeDecorator<T>(object childBehaviour, float executionTimeInSeconds) : Decorator<T>(childBehaviour)
{
    private bool hasTimeElapsed;
    private Regulator? timeExecutionRegulator;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (timeExecutionRegulator == null)
            timeExecutionRegulator = Regulator.BlockOnNumberOfSeconds(executionTimeInSeconds, false, false);
        else
            timeExecutionRegulator.SetNumberOfSecondsToBlock(executionTimeInSeconds, false, false);
        hasTimeElapsed = false;
    }

    protected override Status UpdateChild(Behaviour<T> childBehaviour)
    {
        if (hasTimeElapsed)
            return Status.Success;
        if (!timeExecutionRegulator!.IsReady)
            return childBehaviour.Tick();
        hasTimeElapsed = true;
        childBehaviour.Abort();
        return Status.Success;
    }
}
