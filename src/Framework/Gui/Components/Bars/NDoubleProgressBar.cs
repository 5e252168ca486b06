/*
 * Adds a second value and a second fill to the progress bar. Position2 follows the same path as
 * Position and uses the same OnPositionChanged hook, so a change of either value updates both
 * fills. Each override treats the second fill first and then lets the base class handle the first
 * one.
 */
namespace Gloamcraft.Framework;

/// <summary>A progress bar that shows a second value behind the first one.</summary>
public class NDoubleProgressBar : NProgressBar
{
    public const string ProgressBar2ComponentName = "Progress2";
    public const float InitialProgress2 = 0.75f;

    public static readonly EventType BarPosition2Changed = EventManager.CreateEventType("Bar Position 2 Changed");

    [Authored] private NComponent? progress2Component;
    [Authored] private float position2;

    public NComponent? Progress2Component => progress2Component.OrNull();
    public NGroup? Progress2ComponentParent => Progress2Component?.Parent;

    public float Position2
    {
        get => position2;
        set
        {
            value = Scalar.Clamp01(value);
            if (Scalar.Approximately(value, position2))
                return;
            position2 = value;
            OnPositionChanged();
            // The event uses the argument class of the first value, so only the event type tells a
            // listener that this is the second one.
            Dispatch(BarPosition2Changed, new PositionChangedArgs(this, position2));
        }
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        // Set after the base call, when both fills exist and can be sized.
        Position2 = InitialProgress2;
    }

    protected override void CreateProgressComponents()
    {
        progress2Component = CreateProgressComponent(ProgressBar2ComponentName);
        base.CreateProgressComponents();
    }

    protected override void UpdateComponents()
    {
        UpdateComponent(Progress2Component, position2);
        // Last, because the base method ends with ForceResize, which should see the new size of
        // both fills.
        base.UpdateComponents();
    }

    protected override void SizeChanged()
    {
        // The length is stored in absolute units, so it has to be computed again: 0.75 of a
        // content width of 200 is 150.
        UpdateComponent(Progress2Component, position2);
        base.SizeChanged();
    }

    protected override void OnOrientationChanged()
    {
        // Has to precede the base call, which ends by updating both fills and setting offsets for
        // the new axis. Rotating afterwards would move those offsets.
        ChangeProgressComponentOrientation(Progress2Component);
        base.OnOrientationChanged();
    }
}
