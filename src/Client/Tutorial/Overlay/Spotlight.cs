using static Gloamcraft.Client.TutorialHighlightController;

namespace Gloamcraft.Client;

/// <summary>
/// A highlight that stays on its thing. It is out while the thing is covered or away, so that it never bars the way back.
/// </summary>
/// <param name="margin">In scaled pixels, half of it on each side.</param>
public sealed class Spotlight(float margin, CenterSpriteType shape)
{
    private const float Dimming = 0.7f;

    private HighlightController? mask;

    /// <summary>For every frame; none puts it out.</summary>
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
        TutorialOverlay.PositionAcrossEntireScreen(mask);
        mask.HighlightComponent(bounds);
    }
}
