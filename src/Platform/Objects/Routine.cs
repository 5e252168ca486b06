using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>
/// A coroutine that runs on a component. It can yield null to wait for the next frame, or a <see cref="WaitCondition"/>, another
/// routine or iterator, <see cref="WaitForSeconds"/>, <see cref="WaitForEndOfFrame"/> or an <see cref="IOperation"/>. It ends
/// when its component is destroyed, and pauses while the object is inactive.
/// </summary>
public sealed class Routine : IOperation
{
    // The innermost iterator is the last.
    private readonly List<IEnumerator> stack = [];
    private object? awaited;
    private float secondsLeft;
    private bool inStep;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        stack.Add(steps);
    }

    /// <summary>True when the routine has finished, was stopped or has failed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The exception that has ended the routine, or null.</summary>
    public Exception? Error { get; private set; }

    internal Component Owner { get; }

    /// <summary>The frame in which the last step ran.</summary>
    internal int LastStep { get; private set; } = -1;

    internal bool WaitsForEndOfFrame => awaited is WaitForEndOfFrame;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner.Routines?.Remove(this);
        // If a routine stops itself, it is disposed after its current step.
        if (!inStep)
            Dispose();
    }

    /// <summary>Runs the next step unless the routine is still waiting.</summary>
    internal void Step()
    {
        // A routine that was started in a destroy callback still exists shortly after its component.
        if (!Owner.Alive())
            Stop();
        if (IsDone || !Owner.SceneObject.ActiveInHierarchy)
            return;
        inStep = true;
        LastStep = Clock.Frame;
        try
        {
            if (StillWaits())
                return;
            awaited = null;
            Advance();
        }
        catch (Exception error)
        {
            Error = error;
            World.Report(Owner, error);
            Stop();
        }
        finally
        {
            inStep = false;
            if (IsDone)
                Dispose();
        }
    }

    private bool StillWaits()
    {
        switch (awaited)
        {
            case WaitForSeconds:
                secondsLeft -= Clock.FrameTime;
                return secondsLeft > 0f;
            case WaitCondition condition:
                return condition.keepWaiting;
            case IOperation operation:
                return !operation.IsDone;
            default:
                return false;
        }
    }

    private void Advance()
    {
        var started = stack.Count;
        while (!IsDone && stack.Count > 0)
        {
            var steps = stack[^1];
            if (!steps.MoveNext())
            {
                (steps as IDisposable)?.Dispose();
                stack.Remove(steps);
                // A nested iterator that yields nothing must still take a frame. Otherwise a loop around it would never end.
                if (stack.Count >= started)
                    return;
                continue;
            }
            if (IsDone)
                return;
            switch (steps.Current)
            {
                case WaitForSeconds wait:
                    awaited = wait;
                    secondsLeft = wait.Seconds;
                    return;
                case WaitCondition or IOperation or WaitForEndOfFrame:
                    awaited = steps.Current;
                    return;
                case IEnumerator nested:
                    stack.Add(nested);
                    continue;
                case IEnumerable sequence:
                    stack.Add(sequence.GetEnumerator());
                    continue;
                default:
                    return;
            }
        }
        Stop();
    }

    private void Dispose()
    {
        for (var i = stack.Count - 1; i >= 0; i--)
            (stack[i] as IDisposable)?.Dispose();
        stack.Clear();
    }
}
