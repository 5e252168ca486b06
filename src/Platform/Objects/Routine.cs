using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>
/// A running sequence of steps on a component. Steps may yield: nothing (next frame), a <see cref="WaitCondition"/>, another
/// routine or iterator, <see cref="WaitForSeconds"/>, <see cref="WaitForEndOfFrame"/>, or an <see cref="IOperation"/>.
/// It ends with its component and stands still while the object is inactive.
/// </summary>
public sealed class Routine : IOperation
{
    // The innermost sequence is the last.
    private readonly List<IEnumerator> stack = [];
    private object? awaited;
    private float secondsLeft;
    private bool inStep;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        stack.Add(steps);
    }

    /// <summary>It ran to its end, was stopped, or failed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>What ended it, if an exception did.</summary>
    public Exception? Error { get; private set; }

    internal Component Owner { get; }

    /// <summary>The frame of its last step.</summary>
    internal int LastStep { get; private set; } = -1;

    internal bool WaitsForEndOfFrame => awaited is WaitForEndOfFrame;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner.Routines?.Remove(this);
        // A routine that stops itself is disposed of once its step is over.
        if (!inStep)
            Dispose();
    }

    /// <summary>Goes on if what it waits for has come.</summary>
    internal void Step()
    {
        // One that started in a destroy callback outlives its component by a moment.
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
                // A nested sequence without any yield still takes a frame, or a loop around it would never end.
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
