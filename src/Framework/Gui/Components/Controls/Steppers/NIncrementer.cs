/*
 * Shows a number in a label between two buttons and leaves the rule for changing it to derived
 * classes. When the component starts, presses and clicks on the buttons are subscribed to virtual
 * handlers, which here only play sounds. A derived handler calls the base, then sets its own
 * value, which ends up in the shared field currentValue. After changing that field, the derived
 * class has to refresh the label, set which buttons are enabled and announce the change, because
 * nothing here watches the field.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>A value between two buttons that decrease and increase it. Holding a button doesn't repeat the step.</summary>
public abstract class NIncrementer : NGroup
{
    public const string StepperName = "Stepper";
    public const string IncrementButtonName = "IncrementButton";
    public const string DecrementButtonName = "DecrementButton";
    public const string ValueLabelName = "ValueLabel";

    public static readonly EventType ValueChanged = EventManager.CreateEventType("NStepper value changed.");

    [Authored] private protected float currentValue;
    [Authored] private NGroup? incrementButton;
    [Authored] private NGroup? decrementButton;
    [Authored] private NLabel? valueLabel;
    private Func<float, string>? valueLocalizationMethod;

    public NGroup? IncrementButton { get => incrementButton.OrNull(); set => incrementButton = value; }
    public NGroup? DecrementButton { get => decrementButton.OrNull(); set => decrementButton = value; }

    public NLabel? ValueLabel
    {
        get => valueLabel.OrNull();
        set
        {
            if (ReferenceEquals(value, valueLabel))
                return;
            // The field must be set before the refresh, which reads the label back through the
            // property and throws if there is none.
            valueLabel = value;
            if (value != null)
                RefreshValueLabel();
        }
    }

    /// <summary>Converts the value to text. If it is null, the plain number is shown.</summary>
    public Func<float, string>? ValueLocalizationMethod
    {
        get => valueLocalizationMethod;
        set
        {
            if (value == valueLocalizationMethod)
                return;
            valueLocalizationMethod = value;
            RefreshValueLabel();
        }
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetLayout<NHorizontalLayout>();
        decrementButton = GuiUtil.InstantiateShare<NGroup>(this, DecrementButtonName);
        // Assigned through the property, unlike the buttons, so that the new label shows the
        // current value at once.
        ValueLabel = GuiUtil.InstantiateShare<NLabel>(this, ValueLabelName);
        incrementButton = GuiUtil.InstantiateShare<NGroup>(this, IncrementButtonName);
        Resize(300f, 100f);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (IncrementButton is { } up)
        {
            SafeSubscribe(up, MouseEvents.OnPress, ButtonPressedHandler);
            SafeSubscribe(up, MouseEvents.OnClick, IncrementButtonHandler);
        }

        if (DecrementButton is { } down)
        {
            SafeSubscribe(down, MouseEvents.OnPress, ButtonPressedHandler);
            SafeSubscribe(down, MouseEvents.OnClick, DecrementButtonHandler);
        }
    }

    protected virtual void ButtonPressedHandler(EventArgs args)
    {
        // Press events that don't report the button as down are ignored. The release sound belongs
        // to the click handlers.
        if (args is PressArgs { IsDown: true })
            GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.ValueChangedPressSound);
    }

    protected virtual void IncrementButtonHandler(EventArgs args) => PlayReleaseSound();

    protected virtual void DecrementButtonHandler(EventArgs args) => PlayReleaseSound();

    private protected void RefreshValueLabel()
    {
        var label = ValueLabel ?? throw new InvalidOperationException("Value label of stepper mustn't be null");
        // The label calls the function again when the language changes.
        if (label is NLocalizedLabel localized && valueLocalizationMethod is { } method)
        {
            // The function reads currentValue when it is called, not when it is assigned, so a
            // later call shows the value of that moment.
            localized.LocalizationMethod = () => method(currentValue);
        }
        else
        {
            // The plain number also appears if the method returns null. It follows the player's
            // culture, so 1.5 becomes "1,5" in German.
            label.Label!.Text = valueLocalizationMethod?.Invoke(currentValue)
                ?? currentValue.ToString(CultureInfo.CurrentCulture);
        }
    }

    private protected void EnableButtons(bool up, bool down)
    {
        if (IncrementButton is { } increment)
            increment.Enabled = up;
        if (DecrementButton is { } decrement)
            decrement.Enabled = down;
    }

    /// <summary>
    /// The event carries the stepper but not the number, so currentValue must be final before this
    /// call.
    /// </summary>
    private protected void AnnounceValue() => Dispatch(ValueChanged, new EventArgs(this, true, true));

    private static void PlayReleaseSound() =>
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.ValueChangedReleaseSound);
}
