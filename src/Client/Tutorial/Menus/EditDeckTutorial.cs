using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Shows a prompt if the player owns more cards than the deck can contain. No screen starts it, but testers can.
/// </summary>
public sealed class EditDeckTutorial : MainMenuTutorial
{
    private const float Dimming = 0.8f;

    private static bool HasEnoughCards =>
        DeckEditingModel.Instance.DeckSpellPool.Count(static card => CardModel.Instance.IsCardAlreadyFound(card.SpellType))
        > DeckEditingModel.Instance.DeckSlots;

    private static Vector2 HintAnchor() => new(Screen.Width / 2f, Screen.Height / 5f);

    protected override IEnumerator TutorialFlow()
    {
        if (!HasEnoughCards)
            yield break;
        KeepAnchored(TutorialHintRenderer.Show(NLocalization.Get("edit_deck_tutorial_hint"), HintAnchor()), HintAnchor);
        var shade = TutorialOverlay.ShowBackgroundHighlight(visible: true);
        shade.Enabled = false;
        shade.Alpha = Dimming;
        yield return WaitForClick(TutorialOverlay.ShowClickBlocker(showTapToContinue: false));
        TutorialOverlay.HideHighlight(shade);
        TutorialOverlay.HideClickBlocker();
        TutorialHintRenderer.HideBoth();
        EndTutorial();
    }
}
