using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Runs nested routines by itself, so that entering and leaving one doesn't cost a frame.</summary>
public class CompositeRoutine : IEnumerator
{
    private readonly Stack<IEnumerator> callStack = new();

    public CompositeRoutine(IEnumerator nestedEnumerator) => callStack.Push(nestedEnumerator);

    public virtual object? Current => null;

    public virtual bool MoveNext()
    {
        while (callStack.TryPeek(out var routine))
        {
            if (!routine.MoveNext())
                callStack.Pop();
            else if (routine.Current == null)
                return true;
            else
                callStack.Push(Nested(routine.Current));
        }
        return false;
    }

    public virtual void Reset() => throw new NotImplementedException();

    private static IEnumerator Nested(object yielded)
    {
        switch (yielded)
        {
            case IEnumerator routine:
                return routine;
            case WaitForSeconds wait:
                EngineLog.Warning("A composite routine got a WaitForSeconds. Use Wait instead.");
                return new Wait(wait.Seconds);
            default:
                throw new InvalidOperationException("Type not supported! : " + yielded.GetType().Name);
        }
    }
}

/// <summary>Cancels a routine after the given time. The time is checked before each step.</summary>
public class TimeoutRoutine(IEnumerator enumerator, TimeSpan timeout, Action? onFail = null) : CompositeRoutine(enumerator)
{
    private readonly DateTime startTime = NTime.UtcNow;

    public TimeoutRoutine(IEnumerator enumerator, float time, Action? onFail = null)
        : this(enumerator, TimeSpan.FromSeconds(time), onFail)
    {
    }

    public override bool MoveNext()
    {
        if (NTime.UtcNow < startTime + timeout)
            return base.MoveNext();
        onFail.CallIfNotNull();
        return false;
    }
}

public static class TimeoutRoutineExtension
{
    public static TimeoutRoutine OrTimeout(this IEnumerator routine, float timeoutInSeconds, Action? onTimeout = null) =>
        new(routine, timeoutInSeconds, onTimeout);
}

/// <summary>Waits in real time, independent of the game's time scale.</summary>
public class Wait(TimeSpan waitTime) : IEnumerator
{
    private readonly DateTime startTime = NTime.UtcNow;

    public Wait(float waitTimeInSeconds)
        : this(TimeSpan.FromSeconds(waitTimeInSeconds))
    {
    }

    public virtual object? Current => null;

    public virtual bool MoveNext() => NTime.UtcNow < startTime + waitTime;

    public virtual void Reset() => throw new NotImplementedException();
}
