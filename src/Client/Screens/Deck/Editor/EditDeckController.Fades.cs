/*
 * Fades the cards and overlays of the deck editor in and out, all with the duration AreaFade.
 */
namespace Gloamcraft.Client;

public partial class EditDeckController
{
    private const float AreaFade = 0.2f, DimmedCards = 0.3f;

    public static void FadeInCards(NComponent cards) => FadeCards(cards, 1);

    public static void FadeOutCards(NComponent cards)
    {
        cards.StopAllAnimations(skipCallback: false);
        FadeCards(cards, DimmedCards);
    }

    public static void FadeInOverlay(NComponent? overlay)
    {
        overlay.OrNull()?.Visible = true;
        FadeAnimator.FadeIn(overlay, AreaFade);
    }

    /// <summary>
    /// The overlay is hidden only in the callback, as hiding it earlier would cut off the fade.
    /// </summary>
    public static void FadeOutOverlay(NComponent? overlay) =>
        FadeAnimator.FadeOut(overlay, AreaFade, callback: () => overlay!.Visible = false);

    private static void FadeCards(NComponent cards, float to)
    {
        // Starts from the current alpha, so an interrupted fade does not jump. From 1 to 0.3, the
        // halfway value is 0.65.
        var from = cards.Alpha;
        cards.AddAnimation01(part => cards.Alpha = from + (to - from) * part, AreaFade);
    }
}
