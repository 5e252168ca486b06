/*
 * Holds the selectors, which look for a child that does not fail. CanEnter stores the first child
 * willing to start, Update ticks that one and moves on after a failure, and OnTerminate or Reset
 * forgets the choice. BaseSelector only moves forward through the list, which SimpleSelector takes
 * over unchanged, whereas PrioritySelector searches from the start again. CurrentChildIndex and
 * the condition flag carry the choice from CanEnter to Update.
 */
namespace Gloamcraft.Battle;

/// <summary>Runs the first child that does not fail.</summary>
public abstract class BaseSelector<T> : Composite<T>
{
    protected const int DefaultNonInitializedIndex = -1;

    private bool childIsConditionAndGotTickedSuccessfully;

    protected BaseSelector()
    {
    }

    protected BaseSelector(object[] initialChildren) : base(initialChildren)
    {
    }

    /// <summary>The index of the child that is running or about to run, or -1.</summary>
    protected int CurrentChildIndex { get; set; } = DefaultNonInitializedIndex;

    /// <summary>
    /// True when the child that allowed the selector to be entered is a condition, which has therefore just been evaluated.
    /// </summary>
    protected bool ChildIsConditionAndGotTickedSuccessfully => childIsConditionAndGotTickedSuccessfully;

    public override void Reset()
    {
        base.Reset();
        ForgetChoice();
    }

    /// <summary>
    /// An idle selector can be aborted. A running one needs the consent of both its base and its
    /// current child. The Count test keeps the indexer from being used on an empty list.
    /// </summary>
    public override bool CanAbort() =>
        !IsRunning || base.CanAbort() && (Count == 0 || this[CurrentChildIndex].CanAbort());

    public override bool CanEnter()
    {
        if (Count == 0 || !base.CanEnter())
            return false;
        for (var i = 0; i < Count; i++)
        {
            var child = this[i];
            if (!child.CanEnter())
                continue;
            // Asking changes state: the index stays stored for Update, which ticks this child
            // without calling CanEnter on it again.
            CurrentChildIndex = i;
            if (child is Condition<T>)
                childIsConditionAndGotTickedSuccessfully = true;
            return true;
        }
        return false;
    }

    protected override Status Update()
    {
        // CanEnter has just evaluated the condition, so ticking it here would evaluate it twice.
        if (childIsConditionAndGotTickedSuccessfully)
            return Status.Success;
        if (CurrentChildIndex != DefaultNonInitializedIndex)
        {
            var result = this[CurrentChildIndex].Tick();
            if (result != Status.Failure)
                return result;
        }
        // With no choice stored, the index goes from -1 to 0. After child 2 fails, the search goes
        // on at 3 and does not return to 0 or 1.
        while (++CurrentChildIndex < Count)
        {
            var child = this[CurrentChildIndex];
            if (!child.CanEnter())
                continue;
            var result = child.Tick();
            if (result != Status.Failure)
                return result;
        }
        return Status.Failure;
    }

    protected override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        ForgetChoice();
    }

    private void ForgetChoice()
    {
        CurrentChildIndex = DefaultNonInitializedIndex;
        childIsConditionAndGotTickedSuccessfully = false;
    }
}

/// <summary>Tries its children in order.</summary>
public class SimpleSelector<T> : BaseSelector<T>
{
    public SimpleSelector()
    {
    }

    public SimpleSelector(params Behaviour<T>[] initialChildren) : base(initialChildren)
    {
    }

    internal SimpleSelector(object[] initialChildren) : base(initialChildren)
    {
    }
}

/// <summary>Checks every few ticks whether a child before the running one can take over.</summary>
public class PrioritySelector<T> : BaseSelector<T>
{
    private const int DefaultRefreshRate = 1;

    private Regulator? refreshRateRegulator;
    private int refreshRate = DefaultRefreshRate;

    public PrioritySelector()
    {
    }

    public PrioritySelector(params Behaviour<T>[] initialChildren) : base(initialChildren)
    {
    }

    public PrioritySelector(int refreshRate) => RefreshRate = refreshRate;

    public PrioritySelector(int refreshRate, params Behaviour<T>[] initialChildren) : base(initialChildren) =>
        RefreshRate = refreshRate;

    internal PrioritySelector(object[] initialChildren) : base(initialChildren)
    {
    }

    public int RefreshRate
    {
        get => refreshRate;
        set
        {
            if (value < 1)
                throw new ArgumentOutOfRangeException(nameof(value), "Must be positive.");
            refreshRate = value;
            // An existing regulator is restarted with the new rate. Before the first entry there
            // is none, and OnInitialize takes the rate from the field.
            refreshRateRegulator?.SetNumberOfTicksToBlock(value, false);
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Both branches start not ready, so an entry does not lead straight to a new search while
        // a child is running.
        if (refreshRateRegulator == null)
            refreshRateRegulator = new Regulator(refreshRate, false);
        else
            refreshRateRegulator.SetNumberOfTicksToBlock(refreshRate, false);
    }

    protected override Status Update()
    {
        if (ChildIsConditionAndGotTickedSuccessfully)
            return Status.Success;
        var previousIndex = CurrentChildIndex;
        var current = previousIndex == DefaultNonInitializedIndex ? null : this[previousIndex];
        var alreadyTicked = false;
        // The order of these tests matters, because reading IsReady can start a new blocking
        // period; it is read only while the selector is running. The current child is ticked first
        // during entry, while the regulator is not ready, or when the child refuses to be aborted.
        if (current != null && (!IsRunning || !refreshRateRegulator!.IsReady || !current.CanAbort()))
        {
            // A child that fails while the selector is being entered is tried again in the loop below.
            alreadyTicked = IsRunning;
            var result = current.Tick();
            if (result != Status.Failure)
                return result;
        }
        for (var i = 0; i < Count; i++)
        {
            var child = this[i];
            if (child == current)
            {
                // With child 1 of three running and then failing, child 0 is asked, child 1 is
                // skipped and child 2 is asked.
                if (alreadyTicked)
                    continue;
            }
            else
            {
                if (!child.CanEnter())
                    continue;
                // The former child is stopped before an earlier one is ticked, so that the two are
                // not left running together.
                if (current != null && i < previousIndex)
                    current.Abort();
            }
            var result = child.Tick();
            if (result == Status.Failure)
                continue;
            CurrentChildIndex = i;
            return result;
        }
        return Status.Failure;
    }
}
