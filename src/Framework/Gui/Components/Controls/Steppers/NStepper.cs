/*
 * Provides two steppers on top of the shared label and buttons: one adds a fixed increment within
 * limits, the other walks through a list by index. In both, a click handler plays the base sound
 * and then assigns a property, whose setter limits the input, stores currentValue, updates the
 * label and buttons, and raises the event. Changes should therefore go through these setters and
 * not directly to currentValue.
 */
namespace Gloamcraft.Framework;

/// <summary>Changes a number step by step between two limits.</summary>
public class NStepper : NIncrementer
{
    [Authored] private float increment = 1f;
    [Authored] private float maxValue = float.MaxValue;
    [Authored] private float minValue = float.MinValue;

    public float Value
    {
        get => currentValue;
        set
        {
            if (value == currentValue)
                return;
            currentValue = value;
            PreventOverflow();
            RefreshValueLabel();
            AnnounceValue();
        }
    }

    public float Increment { get => increment; set => increment = value; }

    /// <summary>A value below the minimum is ignored.</summary>
    public float MaxValue
    {
        get => maxValue;
        set
        {
            // The order matters when both limits move. To go from 0..10 to 20..30, set the maximum
            // first, because a minimum of 20 is ignored while the maximum is still 10.
            if (value == maxValue || value < minValue)
                return;
            maxValue = value;
            // A lower maximum can pull the value down: with a value of 50, a new maximum of 10
            // makes it 10 and announces it.
            PreventOverflow();
        }
    }

    /// <summary>A value above the maximum is ignored.</summary>
    public float MinValue
    {
        get => minValue;
        set
        {
            if (value == minValue || value > maxValue)
                return;
            minValue = value;
            PreventOverflow();
        }
    }

    protected override void IncrementButtonHandler(EventArgs args)
    {
        base.IncrementButtonHandler(args);
        Value = currentValue + increment;
    }

    protected override void DecrementButtonHandler(EventArgs args)
    {
        base.DecrementButtonHandler(args);
        Value = currentValue - increment;
    }

    private void PreventOverflow()
    {
        var wanted = currentValue;
        currentValue = Scalar.Clamp(wanted, minValue, maxValue);
        // A button stays enabled only if a whole step fits. At 9 with an increment of 2 and a
        // maximum of 10, the up button is disabled, since 11 exceeds 10.
        EnableButtons(currentValue + increment <= maxValue, currentValue - increment >= minValue);
        if (currentValue == wanted)
            return;
        RefreshValueLabel();
        AnnounceValue();
    }
}

/// <summary>Steps through a list of numbers.</summary>
public class NRangeStepper : NIncrementer
{
    private const string NoData = "Data provider mustn't be either null or empty!";

    private int selectedIndex = -1;
    private List<float>? dataProvider;

    public float Value => currentValue;

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (dataProvider is not { Count: > 0 } data)
                throw new InvalidOperationException(NoData);
            // Clamping comes before the comparison, so a step past either end becomes the current
            // index and returns without an event.
            value = Scalar.Clamp(value, 0, data.Count - 1);
            if (value == selectedIndex)
                return;
            selectedIndex = value;
            currentValue = data[value];
            RefreshValueLabel();
            EnableButtons(value < data.Count - 1, value > 0);
            AnnounceValue();
        }
    }

    public List<float>? DataProvider
    {
        get => dataProvider;
        set
        {
            if (value is not { Count: > 0 })
                throw new InvalidOperationException(NoData);
            // -1 matches no index, so the assignment of 0 below passes the equality check and
            // shows the new list's first number even if index 0 was selected before.
            selectedIndex = -1;
            dataProvider = value;
            SelectedIndex = 0;
        }
    }

    protected override void IncrementButtonHandler(EventArgs args)
    {
        base.IncrementButtonHandler(args);
        SelectedIndex++;
    }

    protected override void DecrementButtonHandler(EventArgs args)
    {
        base.DecrementButtonHandler(args);
        SelectedIndex--;
    }
}
