/*
 * Implements a composite in which all children must succeed, with one index as its position.
 * CanEnter ticks leading instant actions and stores the starting index. Update continues from
 * there and stops at the first result other than Success, keeping the index so that a running
 * child is resumed. OnTerminate and Reset clear it.
 */
namespace Gloamcraft.Battle;

/// <summary>Runs its children in order while they succeed.</summary>
public class Sequence<T> : Composite<T>
{
    private const int DefaultNonInitializedIndex = -1;

    private int currentChildIndex = DefaultNonInitializedIndex;

    public Sequence()
    {
    }

    public Sequence(params object[] initialChildren) : base(initialChildren)
    {
    }

    public override void Reset()
    {
        base.Reset();
        currentChildIndex = DefaultNonInitializedIndex;
    }

    public override bool CanAbort() =>
        !IsRunning || base.CanAbort() && (Count == 0 || this[currentChildIndex].CanAbort());

    /// <summary>
    /// Runs the instant actions at the start of the sequence immediately, and stores where the next tick continues.
    /// </summary>
    public override bool CanEnter()
    {
        if (Count == 0 || !base.CanEnter())
            return false;
        for (var i = 0; i < Count; i++)
        {
            var child = this[i];
            if (!child.CanEnter())
                return false;
            if (child is InstantAction<T>)
            {
                // The result is ignored. The action has run even if a later child refuses and
                // CanEnter returns false.
                child.Tick();
                continue;
            }
            // The condition has just been evaluated, so it is skipped. For an instant action, a
            // condition and another action, the index becomes 2.
            currentChildIndex = child is Condition<T> ? i + 1 : i;
            return true;
        }
        throw new InvalidOperationException("The sequence is not used the right way. It only contains Instant Actions");
    }

    protected override Status Update()
    {
        // The index equals Count when the condition was the last child. Nothing is left to run
        // then, and the result is Success.
        if (currentChildIndex != DefaultNonInitializedIndex && currentChildIndex < Count)
        {
            var result = this[currentChildIndex].Tick();
            if (result != Status.Success)
                return result;
        }
        while (++currentChildIndex < Count)
        {
            var child = this[currentChildIndex];
            if (!child.CanEnter())
                return Status.Failure;
            var result = child.Tick();
            if (result != Status.Success)
                return result;
        }
        return Status.Success;
    }

    protected override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        currentChildIndex = DefaultNonInitializedIndex;
    }
}
