namespace Gloamcraft.Client;

/// <summary>Dims the screen around one rectangle, and takes the clicks there.</summary>
public sealed class HighlightController : NGroup
{
    [Authored(Required = true)] private NComponent topSprite, leftSprite, rightSprite, bottomSprite;

    /// <summary>Gives the hole its shape.</summary>
    [Authored(Required = true)] private NComponent centerSprite;

    public void HighlightComponent(Bounds2D bounds)
    {
        // On whole pixels, or seams of light would run between the five.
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

    /// <summary>The mask's own alpha says how dark it is, and stays.</summary>
    private void Fade(bool fadeIn, float duration)
    {
        foreach (var sprite in (ReadOnlySpan<NComponent>)[topSprite, leftSprite, centerSprite, rightSprite, bottomSprite])
            FadeAnimator.Fade(sprite, fadeIn, duration);
    }
}
