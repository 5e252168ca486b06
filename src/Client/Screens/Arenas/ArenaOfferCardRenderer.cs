namespace Gloamcraft.Client;

/// <summary>A card in the offer of an arena. A white light repeatedly covers and uncovers it.</summary>
public sealed class ArenaOfferCardRenderer : BaseCardRenderer
{
    private const float RankFadeSeconds = 0.2f;

    [Authored(Required = true)] private CardRendererRank RankRenderer;
    [Authored(Required = true)] private NComponent WhiteFlash;

    /// <summary>Marks the current edge of the light.</summary>
    [Authored(Required = true)] private NComponent edge;

    public void AnimateHidingImage(float duration, float delay)
    {
        StopAllAnimations(skipCallback: false);
        Cover(0f);
        FadeAnimator.FadeOut(RankRenderer, RankFadeSeconds);
        AddAnimation01(Cover, EasingFunctions.EaseInSine, duration, delay);
    }

    public void AnimateShowingImage(float duration, float delay)
    {
        StopAllAnimations(skipCallback: false);
        AddAnimation01(
            bare => Cover(1f - bare), EasingFunctions.EaseInSine, duration, delay,
            callback: () => FadeAnimator.FadeIn(RankRenderer, RankFadeSeconds));
    }

    private void Cover(float share)
    {
        WhiteFlash.Image!.fillAmount = share;
        // The animation does not reach the exact end values, so the comparison has a tolerance.
        edge.Visible = share is > 0.01f and < 0.99f;
        edge.MoveTo(edge.X, WhiteFlash.Y + WhiteFlash.Height * (1f - share) - edge.Height / 2f);
    }
}
