using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Points at the first card that a chest has given, until the player turns it over.</summary>
public sealed class ClaimSpellTutorial : MainMenuTutorial
{
    /// <summary>Until the cards lie on their pile.</summary>
    private const float SecondsBeforeHand = 2.2f;

    [Authored(Required = true)] private OrbOpeningPopup orbOpeningPopup;

    protected override IEnumerator TutorialFlow()
    {
        // From the start: a quick player turns the card before the hand has come.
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
