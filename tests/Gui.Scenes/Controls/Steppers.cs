using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

public sealed class Steppers : GuiScene
{
    private NStepper number = null!;
    private StringStepper text = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        number = Add<NStepper>(columns[0], "UIPrefabs/Common/Stepper");
        (number.MaxValue, number.MinValue) = (2f, 0f);
        number.Value = 1f;
        var shares = Add<NStepper>(columns[0], "UIPrefabs/Common/Stepper");
        (shares.Increment, shares.ValueLocalizationMethod) = (0.25f, value => $"{value:P0}");
        text = Add<StringStepper>(columns[1], "UIPrefabs/Common/StringStepper");
        text.Data = ["Any language", LongGerman, Arabic, Japanese];
        var second = Add<StringStepper>(columns[1], "UIPrefabs/Common/StringStepper");
        second.Data = [LongGerman];
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(number.IncrementButton!);
        Hand.Expect(2f, number.Value, "the value after a tap");
        Hand.Expect(!number.IncrementButton!.Enabled, "nothing goes beyond the maximum");
        hand.Tap(text.FindChildByPath(["Up"])!);
        hand.Tap(text.FindChildByPath(["Up"])!);
        Hand.Expect(2, text.CurrentIndex, "the index after two taps");
        hand.Look("tapped");
    }
}
