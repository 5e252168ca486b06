/*
 * Builds steppers for numbers in one column and for texts in the other, with wide values, disabled
 * ones and ones that share the width. `Act` raises the first number to its maximum and moves the
 * first text on by two.
 */
namespace Gloamcraft.Gui.Scenes;

public sealed class Steppers : GuiScene
{
    private NStepper number = null!;
    private StringStepper text = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        // The value starts at 1 between 0 and 2, so a single tap in `Act` reaches the maximum and
        // must disable the increment button.
        number = Number(columns[0], 1f);
        number.MaxValue = 2f;
        number.MinValue = 0f;
        var shares = Number(columns[0], 0.5f);
        shares.Increment = 0.25f;
        // Changes just the displayed text: 0.5 is shown as 50 percent, while the value and its
        // increment of 0.25 remain fractions.
        shares.ValueLocalizationMethod = value => $"{value:P0}";
        Number(columns[0], -1_234_567f);
        Number(columns[0], 3f).Enabled = false;
        Share(Number(columns[0], 7f));
        Share(Number(columns[0], 8f));
        var steps = Add<NRangeStepper>(columns[0], "Scenes/RangeStepper");
        // The values come from this list, so the steps between them can be uneven.
        steps.DataProvider = [1f, 2f, 5f, 10f];
        text = Texts(columns[1], "Any language", LongGerman, Arabic, Japanese);
        Texts(columns[1], LongGerman);
        Texts(columns[1], "Die Unabhängigkeit erklären");
        Texts(columns[1], Japanese);
        Texts(columns[1], "Disabled").Enabled = false;
        Share(Texts(columns[1], LongGerman));
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(number.IncrementButton!);
        Hand.Expect(2f, number.Value, "the value after a tap");
        Hand.Expect(!number.IncrementButton!.Enabled, "nothing goes beyond the maximum");
        hand.Tap(text.FindChildByPath(["Up"])!);
        hand.Tap(text.FindChildByPath(["Up"])!);
        // The index starts at 0, so two taps lead to the third text, the Arabic one.
        Hand.Expect(2, text.CurrentIndex, "the index after two taps");
        hand.Look("tapped");
    }

    private static NStepper Number(NGroup parent, float value)
    {
        var stepper = Add<NStepper>(parent, "UIPrefabs/Common/Stepper");
        stepper.Value = value;
        return stepper;
    }

    /// <summary>
    /// The `params` list is created for each call, so no two steppers share their data.
    /// </summary>
    private static StringStepper Texts(NGroup parent, params List<string> texts)
    {
        var stepper = Add<StringStepper>(parent, "UIPrefabs/Common/StringStepper");
        stepper.Data = texts;
        return stepper;
    }
}
