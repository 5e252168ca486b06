/*
 * Blends a widget's colour overlay and its component's alpha together when the UI state changes.
 * Both start from what is currently shown, so a change that interrupts another continues without a
 * jump. The abstract class does this work, and the concrete classes supply either their own
 * component or an assigned one as the target.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Sets a colour overlay and an alpha for each state.</summary>
public abstract class AbstractColorOverAndAlphaStateAddon : AbstractAnimatedStateAddon<NComponent>
{
    /// <summary>
    /// Normal and over are both white and differ only in opacity, so the default hover effect is a
    /// pure fade of the overlay from 0 to 26 of 255, about 10 percent.
    /// </summary>
    [Authored] private Color normalColor = new Color32(255, 255, 255, 0);
    [Authored] private Color overColor = new Color32(255, 255, 255, 26);
    [Authored] private Color downColor = new Color32(0, 0, 0, 26);
    [Authored] private Color disabledColor = new Color32(255, 255, 255, 0);
    [Authored] private Color draggedColor = new Color32(255, 255, 255, 0);
    [Authored] private Color draggedOverColor = new Color32(255, 255, 255, 0);
    [Authored] private float normalAlpha = 1f;
    [Authored] private float overAlpha = 1f;
    [Authored] private float downAlpha = 1f;
    [Authored] private float disabledAlpha = 0.4f;

    /// <summary>
    /// The setters redraw only when the component is in the state concerned. Other values are
    /// stored and used at the next change to their state.
    /// </summary>
    public Color NormalColor { get => normalColor; set => SetValue(ref normalColor, value, UIState.Normal); }
    public Color OverColor { get => overColor; set => SetValue(ref overColor, value, UIState.Over); }
    public Color DownColor { get => downColor; set => SetValue(ref downColor, value, UIState.Down); }
    public Color DisabledColor { get => disabledColor; set => SetValue(ref disabledColor, value, UIState.Disabled); }
    public Color DraggedColor { get => draggedColor; set => SetValue(ref draggedColor, value, UIState.Dragged); }
    public Color DraggedOverColor { get => draggedOverColor; set => SetValue(ref draggedOverColor, value, UIState.DraggedOver); }
    public float NormalAlpha { get => normalAlpha; set => SetValue(ref normalAlpha, value, UIState.Normal); }
    public float OverAlpha { get => overAlpha; set => SetValue(ref overAlpha, value, UIState.Over); }
    public float DownAlpha { get => downAlpha; set => SetValue(ref downAlpha, value, UIState.Down); }
    public float DisabledAlpha { get => disabledAlpha; set => SetValue(ref disabledAlpha, value, UIState.Disabled); }

    public override void UpdateState(UIState state)
    {
        // Also covers a target without a widget. The animation must be stopped here because
        // Change, which normally stops it, isn't reached.
        if (Target is not { Widget: { } widget } target)
        {
            StopAnimation();
            return;
        }
        Color startColor = widget.ColorOver;
        var endColor = Pick(state, normalColor, overColor, downColor, disabledColor, draggedColor, draggedOverColor);
        var startAlpha = target.Alpha;
        // The dragged states have a colour but no alpha of their own. Start and end are then
        // equal, so a drag that begins at an alpha of 0.7 keeps 0.7.
        var endAlpha = Pick(state, normalAlpha, overAlpha, downAlpha, disabledAlpha, startAlpha, startAlpha);
        Change(progress =>
        {
            // The widget can be destroyed while the animation is still running.
            if (!widget.Alive())
                return;
            widget.ColorOver = startColor + (endColor - startColor) * progress;
            target.Alpha = Blend(startAlpha, endAlpha, progress);
        });
    }
}

public class ColorOverAndAlphaStateAddon : AbstractColorOverAndAlphaStateAddon
{
    public override NComponent? Target
    {
        get => MyComponentExists ? MyComponent : null;
        set => throw new InvalidOperationException(
            "Cannot set component explicitly on ComponentAlphaStateAddon. "
            + "Use CustomWidgetColorOverAndAlphaStateAddon if you need this functionality");
    }
}

public class CustomWidgetColorOverAndAlphaStateAddon : AbstractColorOverAndAlphaStateAddon
{
    [Authored] private NComponent? target;

    public override NComponent? Target { get => target.OrNull(); set => SetTarget(ref target, value); }
}
