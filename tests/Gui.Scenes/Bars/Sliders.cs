/*
 * Builds four sliders in one column and drags the handles of three. The drags check in turn that a
 * free handle follows the hand, a stepped one settles on a step, and a bounded one stops at its
 * limit.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a continuous slider, one with steps, one with limits, and a disabled one.</summary>
public sealed class Sliders : GuiScene
{
    private NSliderBar free = null!;
    private NSliderBar stepped = null!;
    private BoundedSliderBar bounded = null!;

    protected override void Build(NRoot root)
    {
        var column = Columns(root, 1f)[0];
        free = Share(Add<NSliderBar>(column, "UIPrefabs/Common/SliderBar"));
        stepped = Share(Add<NSliderBar>(column, "UIPrefabs/Common/SliderBar"));
        stepped.InitSliderSteps(1, 4);
        bounded = Share(Add<BoundedSliderBar>(column, "UIPrefabs/Common/BoundedSliderBar"));
        var disabled = Share(Add<NSliderBar>(column, "UIPrefabs/Common/SliderBar"));
        disabled.SceneObject.AddComponent<AlphaStateAddon>();
        disabled.Enabled = false;
    }

    protected override void Act(Hand hand)
    {
        // Drags are measured in 1300ths of the slider's width. 300 units are about 0.23 of it,
        // which fits the range expected below, and 380 are about 0.29.
        var unit = Dimension.RealPixelsToScaled(free.Width) / 1300f;
        hand.Drag(free.SliderComponent!, 300f * unit, 0f);
        Hand.Expect(free.Position is > 0.2f and < 0.4f, $"the dragged handle is at {free.Position}");
        hand.Drag(stepped.SliderComponent!, 380f * unit, 0f);
        Hand.Expect(2, stepped.CurrentStep, "the nearest step");
        // About 0.69 of the width has to exceed the right bound, or the handle would stop short of
        // it and the check would fail.
        hand.Drag(bounded.SliderComponent!, 900f * unit, 0f);
        Hand.Expect(MathF.Abs(bounded.Position - bounded.RightBound) < 0.001f, "the bound holds the handle");
        hand.Look("moved");
    }
}
