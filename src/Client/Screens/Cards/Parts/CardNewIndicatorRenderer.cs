/*
 * Shows itself for a new card, optionally not when the card is in the deck, and hides while the
 * card is dragged.
 */
namespace Gloamcraft.Client;

/// <summary>Marks a card that the player has not looked at yet.</summary>
public class CardNewIndicatorRenderer : BaseCardRenderer
{
    [Authored] private bool hideIfInDeck;

    public bool HideIfInDeck
    {
        get => hideIfInDeck;
        set
        {
            if (value == hideIfInDeck)
                return;
            hideIfInDeck = value;
            UpdateVisibility();
        }
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        UpdateVisibility();
    }

    protected override void OnDragStarted(DragStartedEventArgs args) => Visible = false;

    /// <summary>
    /// Evaluates the rule again instead of just showing the marker, since the state may have
    /// changed during the drag.
    /// </summary>
    protected override void OnDragEnded(DragEndedEventArgs args) => UpdateVisibility();

    private void UpdateVisibility() => Visible = CardIsNew && !(hideIfInDeck && CardIsInDeck);
}
