/*
 * Holds the state shared by bars: a position from 0 to 1, an orientation, inversion and optional
 * steps. Setters ignore a value that changes nothing, store a new one and then call a virtual
 * hook, in which derived bars redraw. Position also dispatches an event after its hook. With
 * steps, CurrentStep drives Position, and the step setters have an effect only while UseSteps is
 * on.
 */
namespace Gloamcraft.Framework;

public enum BarOrientation
{
    Vertical = 0,
    Horizontal = 1,
}

/// <summary>Shows a value from 0 to 1 along an axis. It can be inverted or divided into steps.</summary>
public abstract class NBaseBar : NGroup
{
    public const int DefaultNumberOfSteps = 1;

    public static readonly EventType BarPositionChanged = EventManager.CreateEventType("Bar Position Changed");
    public static readonly EventType StepChanged = EventManager.CreateEventType("ScrollBar Step Changed");

    private static readonly NLogger Logger = new("NBaseBar");

    [Authored] protected float position;
    [Authored] private protected BarOrientation orientation;
    [Authored] private bool invert;
    [Authored] private bool useSteps;
    [Authored] private int numberOfSteps = DefaultNumberOfSteps;
    /// <summary>
    /// Is -1 after steps have been turned off, so that choosing step 0 later counts as a change.
    /// </summary>
    [Authored] private protected int currentStep;

    /// <summary>
    /// Hides an inherited member of the same name, so code that holds the bar as a base type
    /// reaches the inherited one instead.
    /// </summary>
    public new virtual float Position
    {
        get => position;
        set
        {
            value = Scalar.Clamp01(value);
            // A difference within the tolerance is dropped: the old value stays, and neither the
            // hook nor the event runs.
            if (Scalar.Approximately(value, position))
                return;
            position = value;
            // Runs after the value is stored, because overrides read it, and before the event, so
            // listeners find the bar already updated.
            OnPositionChanged();
            Dispatch(BarPositionChanged, new PositionChangedArgs(this, Position));
        }
    }

    public virtual float Progress
    {
        get => Position;
        set => Position = value;
    }

    public BarOrientation Orientation
    {
        get => orientation;
        set
        {
            if (value == orientation)
                return;
            // Stored before the hook, since NProgressBar reads the new orientation there to decide
            // which way to rotate its fill.
            orientation = value;
            OnOrientationChanged();
        }
    }

    /// <summary>A bar with steps can't be inverted.</summary>
    public bool Invert
    {
        get => invert;
        set
        {
            if (value == invert)
                return;
            if (value && useSteps)
            {
                EngineLog.Warning("Invert option is not supported when UseSteps is active.", this);
                return;
            }

            invert = value;
            OnInvertChanged();
        }
    }

    public bool UseSteps
    {
        get => useSteps;
        set
        {
            if (value == useSteps)
                return;
            // Has to come first: the setters of NumberOfSteps and CurrentStep refuse to work while
            // this is false.
            useSteps = value;
            if (value)
            {
                invert = false;
                NumberOfSteps = DefaultNumberOfSteps;
                CurrentStep = 0;
            }
            else
            {
                // Written to the fields directly, because the setters would only log a warning now
                // that steps are off.
                numberOfSteps = 0;
                currentStep = -1;
            }
            OnUseStepsChanged();
        }
    }

    /// <summary>The number of the last step. Steps begin at 0.</summary>
    public int NumberOfSteps
    {
        get => useSteps ? numberOfSteps : 0;
        set
        {
            if (!useSteps)
            {
                EngineLog.Warning("Number of steps can be assigned only if scroll bar has steps!", this);
            }
            else if (value <= 0)
            {
                Logger.FatalError("Invalid number of steps!", this);
            }
            else if (value != numberOfSteps)
            {
                numberOfSteps = value;
                OnNumberOfStepsChanged();
            }
        }
    }

    public virtual int CurrentStep
    {
        get
        {
            if (useSteps)
                return currentStep;
            EngineLog.Warning("Current step has meaningful value only if UseSteps is set!", this);
            return 0;
        }
        set
        {
            if (!useSteps)
            {
                EngineLog.Warning("Setting current step has effect only if UseSteps is set!", this);
                return;
            }

            // With 4 steps the valid values are 0 to 4. Setting 7 selects step 4 and position 1;
            // setting 3 gives position 0.75.
            value = Scalar.Clamp(value, 0, numberOfSteps);
            if (value == currentStep)
                return;
            // Stored before Position changes, so that handlers of the position event already read
            // the new step. StepChanged follows that event, and the hook comes last.
            currentStep = value;
            Position = (float)value / numberOfSteps;
            Dispatch(StepChanged, new StepChangedArgs(this, value, false));
            OnCurrentStepChanged();
        }
    }

    /// <summary>Enables steps without validating the values and without raising an event.</summary>
    public virtual void InitSliderSteps(int currentStep, int numberOfSteps)
    {
        useSteps = true;
        this.currentStep = currentStep;
        this.numberOfSteps = numberOfSteps;
        // This goes through the Position setter, so BarPositionChanged is dispatched if the
        // position changes; StepChanged and the step hooks are left out. The number of steps must
        // be above 0, as it is the divisor.
        Position = (float)currentStep / numberOfSteps;
    }

    /// <summary>Returns the nearest step, or the lower one if two are equally near.</summary>
    public int FindClosestPoint(float position)
    {
        // With 4 steps, position 0.7 gives 2.8, which is nearer to 3, and 0.625 gives 2.5, a tie
        // that goes to 2. At position 1 the lower step is already 4, and the check against
        // numberOfSteps prevents a fifth. The position is expected to lie between 0 and 1.
        var exact = numberOfSteps * position;
        var lower = (int)MathF.Floor(exact);
        return lower < numberOfSteps && lower + 1 - exact < exact - lower ? lower + 1 : lower;
    }

    protected virtual void OnPositionChanged()
    {
    }

    protected virtual void OnOrientationChanged()
    {
    }

    protected virtual void OnInvertChanged()
    {
    }

    protected virtual void OnUseStepsChanged()
    {
    }

    protected virtual void OnNumberOfStepsChanged()
    {
    }

    protected virtual void OnCurrentStepChanged()
    {
    }

    /// <summary>
    /// Carries the value at the time of the event. Changing it here does not move the bar.
    /// </summary>
    public class PositionChangedArgs(IEventDispatcher target, float position) : EventArgs(target, true, true)
    {
        public float Position { get; set; } = position;
    }

    public class StepChangedArgs(IEventDispatcher target, int newStep, bool barIsBeingDragged) : EventArgs(target, true, true)
    {
        public int NewStep { get; set; } = newStep;
        public bool BarIsBeingDragged { get; set; } = barIsBeingDragged;
    }
}
