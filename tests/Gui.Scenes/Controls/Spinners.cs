/*
 * Builds four 3D spinners through `Make` and one sprite spinner, looks at them while they turn,
 * then hides the first and looks again. The others stay, so the two looks differ by that spinner.
 */
using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a 3D object between GUI panels, in three sizes and half transparent, and one made of sprites.</summary>
public sealed class Spinners : GuiScene
{
    private SpinnerZl spinner = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        spinner = Make(columns[0], 300f);
        Make(columns[0], 200f);
        Make(columns[1], 300f).Alpha = 0.5f;
        Make(columns[1], 100f);
        Add<DummyUtilSpinner>(columns[1], SkinSettings.DummyUtilSpinnerPath);
    }

    protected override void Act(Hand hand)
    {
        hand.Wait(20);
        hand.Look("turning");
        spinner.Hide();
        hand.Wait(2);
        hand.Look("hidden");
    }

    private static SpinnerZl Make(NGroup parent, float size)
    {
        var spinner = GuiUtil.InstantiateNComponent<SpinnerZl>(parent, "Spinner");
        // The depth decides where the spinner's panel lies among the other GUI panels.
        spinner.PanelAddon!.depth = 3;
        spinner.Resize(Pixels(size), Pixels(size));
        spinner.Show();
        return spinner;
    }
}
