using static Gloamcraft.Client.TutorialHighlightController;

namespace Gloamcraft.Client;

/// <summary>
/// A highlight that follows its target. It is switched off while the target is hidden or covered, so that it never blocks the
/// way back to it.
/// </summary>
/// <param name="margin">The total additional size in scaled pixels. Half of it is added on each side.</param>
public sealed class Spotlight(float margin, CenterSpriteType shape)
{
    private const float Dimming = 0.7f;

    private HighlightController? mask;

    /// <summary>Call this every frame. Null switches the highlight off.</summary>
    public void ShineOn(NComponent? target)
    {
        if (target == null)
        {
            if (mask != null)
                TutorialOverlay.HideHighlight(mask);
            mask = null;
            return;
        }

        var growth = Dimension.ScaledPixelsToReal(margin);
        var bounds = NComponentPositioningHelper.BoundsToRootSpace(target).ExpandFromCenter(growth, growth);
        mask = mask.OrNull() ?? Highlight(bounds, Dimming, shape);
        FullScreenAddon.AddTo(mask);
        mask.HighlightComponent(bounds);
    }
}
