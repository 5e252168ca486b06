/*
 * Adds a child progress bar to the scroll bar and passes orientation, inversion and step settings
 * on to it when the base class reports a change. The position is not copied as it is: Fill derives
 * it from the logical position and the handle's size. The child is created late in CreateContent,
 * so the change handlers check for null before they use it.
 */
namespace Gloamcraft.Framework;

/// <summary>A slider with a small handle and a fill that ends at the middle of the handle.</summary>
public class NSliderBar : NScrollBar
{
    public const string SliderBarSceneObjectName = "Slider Bar";
    public const float DefaultSliderHandleSize = 0.05f;

    [Authored] private NProgressBar? progressBar;

    public NProgressBar? ProgressBar => progressBar.OrNull();

    protected override void CreateContent()
    {
        base.CreateContent();
        SliderSize = DefaultSliderHandleSize;
        progressBar = GuiUtil.InstantiateNComponent<NProgressBar>(this, "ProgressBar");
        progressBar.Background!.Visible = false;
        progressBar.Orientation = Orientation;
        var place = progressBar.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsolute(0f);
        place.RightOffset.SetAbsolute(0f);
        place.TopOffset.SetAbsolute(0f);
        place.BottomOffset.SetAbsolute(0f);
        ForceResize();
        Fill();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The base call may have snapped the position to a step, so the fill is computed again.
        Fill();
    }

    protected override void OnPositionChanged()
    {
        base.OnPositionChanged();
        Fill();
    }

    protected override void OnOrientationChanged()
    {
        base.OnOrientationChanged();
        if (ProgressBar is { } bar)
            bar.Orientation = Orientation;
    }

    protected override void OnInvertChanged()
    {
        base.OnInvertChanged();
        if (ProgressBar is { } bar)
            bar.Invert = Invert;
        Fill();
    }

    protected override void OnUseStepsChanged()
    {
        base.OnUseStepsChanged();
        if (ProgressBar is { } bar)
            bar.UseSteps = UseSteps;
    }

    protected override void OnNumberOfStepsChanged()
    {
        base.OnNumberOfStepsChanged();
        if (ProgressBar is { } bar)
            bar.NumberOfSteps = NumberOfSteps;
    }

    protected override void OnCurrentStepChanged()
    {
        base.OnCurrentStepChanged();
        // The step is passed on first and Fill runs last, so that the fill ends at the handle's
        // middle and not at the plain step fraction.
        if (ProgressBar is { UseSteps: true } bar)
            bar.CurrentStep = CurrentStep;
        Fill();
    }

    private void Fill()
    {
        // With a handle size of 0.05, positions 0, 0.5 and 1 give fills of 0.025, 0.5 and 0.975.
        if (ProgressBar is { } bar)
            bar.Position = SliderSize / 2f + (1f - SliderSize) * Position;
    }
}
