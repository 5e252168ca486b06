using System.Linq;

namespace Gloamcraft.Client;

// The player moves a card by dropping it on the other area, or by selecting it and clicking on a free part of that area.
public partial class EditDeckController
{
    [Authored(Required = true)] private NGroup topContentGroup;
    [Authored(Required = true)] private NGroup bottomContentGroup;

    /// <summary>
    /// A movement from the collection towards this area drags a card. Any other movement scrolls the collection.
    /// </summary>
    public NGroup HeaderGroup => topContentGroup;

    /// <summary>
    /// Puts the card into the slot nearest to the pointer. A card that is not in the deck yet uses an empty slot if there is
    /// one.
    /// </summary>
    public bool AddToDeck(BaseCardRenderer card)
    {
        var pointer = card.CameraEventManager!.LastMousePosition;
        var slots = card.CardIsInDeck ? [] : deckList.Renderers.FindAll(slot => slot.Data == null);
        var nearest = (slots.Count > 0 ? slots : deckList.Renderers).MinBy(
            slot => (NComponentPositioningHelper.ToRootSpace(slot, NComponentPosition.Center) - pointer).Length);
        return nearest != null && nearest != card && Model.AddCard(card.SpellDefinition, nearest.Index);
    }

    private void SetUpAreas()
    {
        SafeSubscribe(topContentGroup, MouseEvents.OnClick, TopTap);
        SafeSubscribe(topContentGroup, DropTargetAddon.DroppedOn, CardDroppedOnTop);
        SafeSubscribe(bottomContentGroup, MouseEvents.OnClick, BottomTap);
        SafeSubscribe(bottomContentGroup, DropTargetAddon.DroppedOn, CardDroppedOnBottom);
        SafeSubscribe(availableSpellsList.MainPanel, NDraggableContentHolder.OnDraggableContentMoved, OnCollectionMoved);
    }

    private void OnCollectionMoved()
    {
        if (CardRendererSelectable.SelectedCard is { } card && card.List == availableSpellsList)
            card.Selected = false;
    }

    private void TopTap()
    {
        if (CardRendererSelectable.SelectedCard is { CardAlreadyFound: true } card)
            AddToDeck(card);
    }

    private static void BottomTap()
    {
        if (CardRendererSelectable.SelectedCard is { CardIsInDeck: true } card && Model.CanHaveFullDeck)
            Model.RemoveCard(card.SpellDefinition);
        else
            CardRendererSelectable.DeselectAll();
    }

    private void CardDroppedOnTop(EventArgs args)
    {
        if (DraggedCard(args) is not { MaxNumberInDeck: false } card)
            return;
        AddToDeck(card);
        AudioSystem.PostEvent(EditDeckCardRenderer.ReleaseSound);
    }

    private static void CardDroppedOnBottom(EventArgs args)
    {
        if (DraggedCard(args) is not { IsDeckList: true } card
            || !Model.CanHaveFullDeck || !Model.CanRemove(card.SpellDefinition))
        {
            return;
        }
        args.Consume();
        Model.RemoveCard(card.SpellDefinition);
        AudioSystem.PostEvent(EditDeckCardRenderer.ReleaseSound);
    }

    private static EditDeckCardRenderer DraggedCard(EventArgs args) =>
        (EditDeckCardRenderer)((DroppedOnEventArgs)args).SourceComponent;
}
