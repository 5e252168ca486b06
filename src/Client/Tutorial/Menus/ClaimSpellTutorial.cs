using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Points at the first card from a chest until the player turns it over.</summary>
public sealed class ClaimSpellTutorial : MainMenuTutorial
{
    /// <summary>The time in seconds until the cards are on their pile.</summary>
    private const float SecondsBeforeHand = 2.2f;

    [Authored(Required = true)] private OrbOpeningPopup orbOpeningPopup;

    protected override IEnumerator TutorialFlow()
    {
        // This must be subscribed at the start, because the player may turn over the card before the hand appears.
        var isTurned = false;
        SafeSubscribe(orbOpeningPopup.MyComponent, OrbOpeningPopup.CardClamingStarted, () => isTurned = true);
        yield return new WaitForSeconds(SecondsBeforeHand);
        while (!isTurned && orbOpeningPopup.AllRenderers is [var first, ..])
        {
            ShowHand(TopPopup == orbOpeningPopup && first.GlobalVisible ? first.effectsNComponent3D : null, 0, HandDelay);
            yield return null;
        }

        EndTutorial();
    }
}
