namespace Gloamcraft.Client;

/// <summary>Darkens the screen except for one rectangle, and receives all clicks in the dark area.</summary>
public sealed class HighlightController : NGroup
{
    [Authored(Required = true)] private NComponent topSprite, leftSprite, rightSprite, bottomSprite;

    /// <summary>Defines the shape of the highlighted area.</summary>
    [Authored(Required = true)] private NComponent centerSprite;

    public void HighlightComponent(Bounds2D bounds)
    {
        // The values are rounded to whole pixels to avoid gaps between the five sprites.
        float left = MathF.Round(bounds.X), top = MathF.Round(bounds.Y);
        float width = MathF.Round(bounds.Width), height = MathF.Round(bounds.Height);
        Place(topSprite, 0, 0, Width, top);
        Place(leftSprite, 0, top, left, height);
        Place(centerSprite, left, top, width, height);
        Place(rightSprite, left + width, top, Width - left - width, height);
        Place(bottomSprite, 0, top + height, Width, Height - top - height);
    }

    public void ShowNoHighlight() => HighlightComponent(new Bounds2D(0, Height, 0, 0));

    public void FadeIn(float duration) => Fade(true, duration);

    public void FadeOut(float duration) => Fade(false, duration);

    public void SetCenterSprite(string? newSprite)
    {
        centerSprite.Visible = newSprite != null;
        if (newSprite != null)
            centerSprite.Sprite!.SpriteName = newSprite;
    }

    private static void Place(NComponent sprite, float x, float y, float width, float height)
    {
        sprite.MoveTo(x, y);
        sprite.Resize(MathF.Max(0, width), MathF.Max(0, height));
    }

    /// <summary>The strength of the darkening is the mask's own alpha value and does not change.</summary>
    private void Fade(bool fadeIn, float duration)
    {
        foreach (var sprite in (ReadOnlySpan<NComponent>)[topSprite, leftSprite, centerSprite, rightSprite, bottomSprite])
            FadeAnimator.Fade(sprite, fadeIn, duration);
    }
}
