/*
 * Adapts the pointing overlay to tooltips: text, arrow, width and fading come from the source
 * component's own options, and Instance creates the overlay on first use.
 */
namespace Gloamcraft.Framework;

/// <summary>Shows the tooltip of a component after the pointer has rested on it.</summary>
public class TooltipOverlay : PointingOverlay
{
    private static TooltipOverlay? instance;

    public static TooltipOverlay Instance =>
        instance.Alive()
            ? instance
            : instance = Create<TooltipOverlay>(SkinSettings.Instance.TooltipOverlayPath, "TooltipOverlayPath");

    /// <summary>Null until a tooltip was shown.</summary>
    public static TooltipOverlay? PeekInstance => instance.OrNull();

    /// <summary>
    /// The duration of 0 starts no timer, so the tooltip stays until something hides it. A second
    /// call for the same component hides it.
    /// </summary>
    public void ShowTooltip(NComponent source)
    {
        var options = source.TooltipOptions;
        ShowHintAtNComponent(
            source, source.TooltipText ?? "", options.FadeIn, options.ArrowDirection, 0f, options.LabelPivot,
            options.TextMaxWidth);
    }

    /// <summary>
    /// Fades out if the component is gone, since its options can't be asked then.
    /// </summary>
    public void HideTooltip() => HideHint(!currentComponent.Alive() || currentComponent.TooltipOptions.FadeOut);

    protected override void Init()
    {
        base.Init();
        MyComponent.PanelAddon!.depth = PanelDepths.Instance.TooltipOverlayLayer;
        fadeInOutAnimationDuration = 0.25f;
        // Zero makes Appear skip the bounce.
        bounceInAnimationDuration = 0f;
        defaultPreferredDirections = [ArrowDirection.Up, ArrowDirection.Down, ArrowDirection.Left, ArrowDirection.Right];
    }
}
