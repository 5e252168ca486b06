/*
 * Builds one column of still bars with different positions, directions and labels, and a second
 * one where a button starts an animated gain. `Build` keeps the animated bar and its button in
 * fields, and `Act` taps the button and checks where the bar comes to rest.
 */
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows bars in all states, and one that animates a gain.</summary>
public sealed class ProgressBars : GuiScene
{
    private NAnimatedProgressBar gaining = null!;
    private ButtonZl gain = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        foreach (var position in new[] { 0f, 0.02f, 0.5f, 1f })
            Share(Add<NProgressBar>(columns[0], "UIPrefabs/Common/ProgressBar")).Position = position;
        Share(Add<NProgressBar>(columns[0], "UIPrefabs/Common/ProgressBar")).Invert = true;
        Share(Add<NDoubleProgressBar>(columns[0], "UIPrefabs/Common/DoubleProgressBar"));
        foreach (var text in new[] { "1,250 / 3,000", LongGerman, Arabic, Japanese })
            Share(Add<NProgressBarWithLabel>(columns[0], "UIPrefabs/Common/ProgressBarWithLabel")).LabelText = text;
        gaining = Share(Add<NAnimatedProgressBar>(columns[1], "UIPrefabs/Common/AnimatedProgressBar"));
        // The bar rests at 0.6, where the animation starts, so a tap doesn't make it jump first.
        gaining.Position = 0.6f;
        gain = Add<ButtonZl>(columns[1], "UIPrefabs/Common/GreenButton", "Gain");
        gain.Subscribe(MouseEvents.OnClick, () => gaining.Animate(0.6f, 0.7f, 0.4f, (float)Clock.RealTime));
        Add<NProgressBar>(columns[1], "UIPrefabs/Common/UprightProgressBar").Position = 0.7f;
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(gain);
        // The look comes while the gain may still be running; the checks wait another 180, because
        // they need the finished animation.
        hand.Wait(200);
        hand.Look("gaining");
        hand.Wait(180);
        Hand.Expect(!gaining.AnimationInProgress, "the gain is shown");
        // The end position is a float reached by animation, so it is compared with a tolerance.
        Hand.Expect(MathF.Abs(gaining.Position - 0.7f) < 0.01f, "it ends where the sum says");
    }
}
