/*
 * Shows one entry of a list of texts and moves through it with two buttons. Clicks, new data and a
 * changed index all lead to ShowIndex, which brings the index into range, writes the label and
 * then raises the events. The text is written even if the index stays the same, which is how new
 * data and the start of the component fill the label without reporting a change of index.
 */
namespace Gloamcraft.Framework;

/// <summary>Steps through texts or localization keys. It can continue at the first one after the last.</summary>
public class StringStepper : NGroup
{
    [Authored] private NComponent? increaseButton;
    [Authored] private NComponent? decreaseButton;
    [Authored] private NLabel? valueLabel;

    /// <summary>Whether the first text follows the last one.</summary>
    [Authored] private bool looping;
    [Authored] private bool valuesAreLocalizationKeys;
    private List<string>? data;
    private int currentIndex;

    /// <summary>Raised with the old and the new index.</summary>
    public event Action<int, int>? OnValueChanged;
    public event Action? OnIncrease;
    public event Action? OnDecrease;

    public List<string>? Data
    {
        get => data;
        set
        {
            data = value;
            // If index 2 was shown, this raises the events with 2 and 0. If index 0 was shown,
            // only the text changes.
            ShowIndex(0);
        }
    }

    public int CurrentIndex
    {
        get => currentIndex;
        set
        {
            if (value != currentIndex)
                ShowIndex(value);
        }
    }

    public void ShowIndex(int index)
    {
        var old = currentIndex;
        var count = data?.Count ?? 0;
        // With four looping texts, index 4 gives 8 % 4 = 0 and index -1 gives 3 % 4 = 3. Adding
        // the count keeps the remainder from being negative, provided that the index isn't below
        // -count. Without looping, the index stops at the ends.
        currentIndex = count == 0 ? 0 : looping ? (index + count) % count : Scalar.Clamp(index, 0, count - 1);
        if (valueLabel.OrNull()?.Label is { } label)
            label.Text = GetValue(currentIndex);
        if (currentIndex == old)
            return;
        if (currentIndex > old)
            OnIncrease?.Invoke();
        else
            OnDecrease?.Invoke();
        OnValueChanged?.Invoke(old, currentIndex);
    }

    /// <summary>
    /// The index must lie within the list unless the list is null or empty, which gives an empty
    /// text.
    /// </summary>
    public string GetValue(int index) =>
        data is not { Count: > 0 } ? "" : valuesAreLocalizationKeys ? NLocalization.Get(data[index]) : data[index];

    protected override void OnStart()
    {
        base.OnStart();
        Connect(increaseButton, 1, "UI_GENERIC_ADJUST_UP_PRESS", "UI_GENERIC_ADJUST_UP_RELEASE");
        Connect(decreaseButton, -1, "UI_GENERIC_ADJUST_DOWN_PRESS", "UI_GENERIC_ADJUST_DOWN_RELEASE");
        ShowIndex(currentIndex);
    }

    private void Connect(NComponent? button, int step, string pressSound, string releaseSound)
    {
        if (!button.Alive())
            return;
        SafeSubscribe(button, MouseEvents.OnPress, args =>
        {
            if (args is PressArgs { IsDown: true })
                AudioSystem.PostEvent(pressSound);
        });
        SafeSubscribe(button, MouseEvents.OnClick, () =>
        {
            AudioSystem.PostEvent(releaseSound);
            // The index is read at the time of the click, so the step starts from whatever is
            // shown then.
            ShowIndex(currentIndex + step);
        });
    }
}
