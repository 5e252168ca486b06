/*
 * Switches the visibility of an assigned component according to the UI state of the component that
 * carries the addon. It derives from the base class without animation, so each change takes effect
 * at once. Without a target nothing happens.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Shows a component only in some of the states.</summary>
public class CustomVisibilityStateAddon : AbstractStateAddon<NComponent>
{
    [Authored] private NComponent? component;
    [Authored] private bool normalStateVisibility = true;
    [Authored] private bool overStateVisibility = true;
    [Authored] private bool downStateVisibility = true;
    [Authored] private bool disabledStateVisibility = true;
    [Authored] private bool draggedStateVisibility = true;
    [Authored] private bool draggedOverStateVisibility = true;

    /// <summary>
    /// Each setter applies its value immediately if the component is in that state. Setting
    /// OverStateVisibility to false during a hover, for instance, hides the target straight away.
    /// </summary>
    public bool NormalStateVisibility
    {
        get => normalStateVisibility;
        set => SetValue(ref normalStateVisibility, value, UIState.Normal);
    }
    public bool OverStateVisibility { get => overStateVisibility; set => SetValue(ref overStateVisibility, value, UIState.Over); }
    public bool DownStateVisibility { get => downStateVisibility; set => SetValue(ref downStateVisibility, value, UIState.Down); }
    public bool DisabledStateVisibility
    {
        get => disabledStateVisibility;
        set => SetValue(ref disabledStateVisibility, value, UIState.Disabled);
    }
    public bool DraggedStateVisibility
    {
        get => draggedStateVisibility;
        set => SetValue(ref draggedStateVisibility, value, UIState.Dragged);
    }
    public bool DraggedOverStateVisibility
    {
        get => draggedOverStateVisibility;
        set => SetValue(ref draggedOverStateVisibility, value, UIState.DraggedOver);
    }

    /// <summary>
    /// A new target gets the visibility of the current state at once. The previous one keeps the
    /// visibility it had last.
    /// </summary>
    public override NComponent? Target { get => component.OrNull(); set => SetTarget(ref component, value); }

    public override void UpdateState(UIState state)
    {
        if (Target is { } target)
        {
            // Overwrites Visible at every state change, so a value set elsewhere lasts only until
            // the next one.
            target.Visible = Pick(
                state, normalStateVisibility, overStateVisibility, downStateVisibility, disabledStateVisibility,
                draggedStateVisibility,
                draggedOverStateVisibility);
        }
    }
}
