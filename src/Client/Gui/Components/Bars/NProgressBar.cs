/*
 * Turns the bar's position into the size of a fill component. Changes of position or inversion and
 * the start go through UpdateComponents, while a change of size recalculates the fill alone,
 * without ForceResize.
 */
namespace Gloamcraft.Client;

/// <summary>A bar's value as a fill over a background.</summary>
public partial class NProgressBar : NBaseBar
{
    [Authored] protected NComponent? progressComponent;

    public NComponent? ProgressComponent => progressComponent.OrNull();

    protected override void OnStart()
    {
        base.OnStart();
        UpdateComponents();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        UpdateComponent(ProgressComponent, Position);
    }

    protected override void OnPositionChanged() => UpdateComponents();

    protected override void OnInvertChanged() => UpdateComponents();

    [Shell]
    protected virtual void UpdateComponents()
    {
        UpdateComponent(ProgressComponent, Position);
        ForceResize();
    }

    /// <summary>From the left, or from the top when the bar is vertical.</summary>
    [Shell]
    protected void UpdateComponent(NComponent? component, float progress)
    {
        // The fill is measured against its parent's content area, so it needs a parent. At 0.25 in
        // a parent 200 wide, it becomes 50 wide.
        if (component?.Parent is not { } parent)
            return;
        if (Orientation == BarOrientation.Horizontal)
            component.Width = parent.ContentWidth * progress;
        else
            component.Height = parent.ContentHeight * progress;
    }
}
