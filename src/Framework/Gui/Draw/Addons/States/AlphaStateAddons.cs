/*
 * Picks the alpha that belongs to a UI state and blends the target towards it, through the Change
 * method of the animated base class. The abstract class holds the values and the logic, while the
 * two concrete classes only decide which component is the target: their own or an assigned one.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Sets an alpha for each state except the dragged ones.</summary>
public abstract class AbstractAlphaStateAddon : AbstractAnimatedStateAddon<NComponent>
{
    [Authored] private float normalAlpha = 1f;
    [Authored] private float overAlpha = 1f;
    [Authored] private float downAlpha = 1f;
    [Authored] private float disabledAlpha = 0.4f;

    public float NormalAlpha { get => normalAlpha; set => SetValue(ref normalAlpha, value, UIState.Normal); }
    public float OverAlpha { get => overAlpha; set => SetValue(ref overAlpha, value, UIState.Over); }
    public float DownAlpha { get => downAlpha; set => SetValue(ref downAlpha, value, UIState.Down); }
    public float DisabledAlpha { get => disabledAlpha; set => SetValue(ref disabledAlpha, value, UIState.Disabled); }

    public override void UpdateState(UIState state)
    {
        // Returns before Change in the dragged states, so the alpha isn't reset and a fade that is
        // already running continues.
        if (Target is not { } target || state is UIState.Dragged or UIState.DraggedOver)
            return;
        var start = target.Alpha;
        // The last two values only fill the parameters, since the dragged states have already
        // returned.
        var end = Pick(state, normalAlpha, overAlpha, downAlpha, disabledAlpha, 1f, 1f);
        Change(progress => target.Alpha = Blend(start, end, progress));
    }
}

public class AlphaStateAddon : AbstractAlphaStateAddon
{
    public override NComponent? Target
    {
        get => MyComponentExists ? MyComponent : null;
        set => throw new InvalidOperationException("Cannot set component explicitly on ComponentAlphaStateAddon");
    }
}

public class CustomAlphaStateAddon : AbstractAlphaStateAddon
{
    [Authored] private NComponent? component;

    public override NComponent? Target { get => component.OrNull(); set => SetTarget(ref component, value); }
}
