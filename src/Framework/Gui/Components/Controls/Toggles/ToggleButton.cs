/*
 * Turns clicks on toggleGroup into changes of buttonTurnOn and repaints the switch from that
 * field. The ButtonTurnOn setter is the path with consequences: it stores the state, calls
 * ChangeButtonState, dispatches the event and then posts a sound. ManualButtonToggle only stores
 * and repaints. ChangeButtonState doesn't alter the state, so it can be repeated without switching
 * anything.
 */
namespace Gloamcraft.Framework;

/// <summary>A switch whose knob slides between the two ends of a track. Each state has its own text.</summary>
public class ToggleButton : NGroup
{
    public static readonly EventType ToggleButtonStateChanged = EventManager.CreateEventType("ToggleButtonStateChanged");

    [Authored] private NLocalizedLabel? toggleText;

    /// <summary>Flexible spacers on both sides of the knob.</summary>
    [Authored] private NGroup? leftSeparator;
    [Authored] private NGroup? rightSeparator;
    [Authored] private NComponent? toggleImage;
    [Authored] private NGroup? toggleGroup;
    [Authored] private string turnOnTextKey = "toggle_button_turn_on_text";
    [Authored] private string turnOnButtonSprite = "ui_settings_on_button";
    [Authored] private string turnOnButtonBG = "";
    [Authored] private string turnOffTextKey = "toggle_button_turn_off_text";
    [Authored] private string turnOffButtonSprite = "ui_settings_off_button";
    [Authored] private string turnOffButtonBG = "";
    [Authored] private bool buttonTurnOn;
    [Authored] private Color toggleTextOn = Color.White;
    [Authored] private Color toggleTextOff = Color.White;

    public bool ButtonTurnOn
    {
        get => buttonTurnOn;
        set
        {
            // An equal value is dropped, so neither the event nor the sound repeats.
            if (value == buttonTurnOn)
                return;
            buttonTurnOn = value;
            ChangeButtonState();
            Dispatch(ToggleButtonStateChanged, new EventArgs(this, true, true));
            AudioSystem.PostEvent(value ? "UI_NAV_BUTTON_TOGGLE_RIGHT" : "UI_NAV_BUTTON_TOGGLE_LEFT");
        }
    }

    /// <summary>Sets the state without an event or a sound.</summary>
    public void ManualButtonToggle(bool on)
    {
        // Unlike the property, this repaints even when the state is unchanged.
        buttonTurnOn = on;
        ChangeButtonState();
    }

    /// <summary>Sets the colours, which become visible when the state changes next.</summary>
    public void Initialize(Color onColor, Color offColor)
    {
        toggleTextOn = onColor;
        toggleTextOff = offColor;
    }

    /// <summary>
    /// Missing parts are skipped. When on, the left spacer gets the relative width 1 and the right
    /// one 0, which pushes the knob to the right; off reverses this.
    /// </summary>
    public void ChangeButtonState()
    {
        if (toggleText.Alive())
        {
            toggleText.KeyTemplate = buttonTurnOn ? turnOnTextKey : turnOffTextKey;
            toggleText.Label!.Color = buttonTurnOn ? toggleTextOn : toggleTextOff;
        }

        if (toggleImage.OrNull()?.Sprite is { } knob)
            knob.SpriteName = buttonTurnOn ? turnOnButtonSprite : turnOffButtonSprite;
        if (Background?.Sprite is { } behind)
            behind.SpriteName = buttonTurnOn ? turnOnButtonBG : turnOffButtonBG;
        SetShare(leftSeparator, buttonTurnOn);
        SetShare(rightSeparator, !buttonTurnOn);
        // The knob moves only when the group is laid out again with the new widths.
        toggleGroup.OrNull()?.ForceResize();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Without toggleGroup no click is handled, and the state changes only from code.
        if (toggleGroup.Alive())
            SafeSubscribe(toggleGroup, MouseEvents.OnClick, Toggle);
        ChangeButtonState();
    }

    protected override void OnStartEditMode()
    {
        base.OnStartEditMode();
        ChangeButtonState();
    }

    private static void SetShare(NGroup? separator, bool takesAll)
    {
        // A spacer without NRelativeSettings keeps its width.
        if (separator.OrNull()?.LayoutSettings is NRelativeSettings place)
            place.Width.SetRelative(takesAll ? 1f : 0f);
    }

    private void Toggle()
    {
        ButtonTurnOn = !buttonTurnOn;
        ChangeButtonState();
    }
}
