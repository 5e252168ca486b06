/*
 * Draws one cell of the deck editor and controls whether it can be dragged. DataChanged chooses
 * between ShowSlot and ShowInCollection by the type of the list that holds the cell. Both first
 * call ShowFace to switch between card and overlay, and then adjust single components, so that
 * order matters. While the card is dragged its face is hidden, and the end of the drag restores
 * the cell through Refresh.
 */
namespace Gloamcraft.Client;

/// <summary>A slot of the deck, which may be empty, or a card of the collection, whether found or not.</summary>
public partial class EditDeckCardRenderer : CardRendererSelectable
{
    public const string ReleaseSound = "UI_EDITDECK_SPELL_RELEASE_SUCCESS";
    private const string PickupSound = "UI_EDITDECK_SPELL_PICKUP";
    private const string EmptySprite = "ui_editDeck_cardOverlay";
    private const string LockedSprite = "ui_card_thumb_locked";

    [Authored(Required = true)] private NComponent cardDisabledOverlay;
    [Authored(Required = true)] private CardNewIndicatorRenderer newCardIndicator;
    [Authored(Required = true)] private CardRendererRank rankRenderer;
    [Authored(Required = true)] private CardRendererImage cardImage;
    [Authored(Required = true)] private CardRendererTitle title;
    [Authored(Required = true)] private CardRendererUpgradeGlow upgradeGlow;
    [Authored(Required = true)] private CardRendererManaCost manaGroup;
    [Authored(Required = true)] private NComponent cardFrame;

    /// <summary>Shown on a card that cannot be removed from the deck.</summary>
    [Authored(Required = true)] private NComponent cardLockIcon;
    [Authored(Required = true)] private CardUpgradeProgressRenderer cardUpgradeProgressRenderer;
    [Authored(Required = true)] private NLocalizedLabel maxUsedInDeckLabel;

    /// <summary>
    /// Also false for a cell without a list, which is therefore drawn like a card of the
    /// collection.
    /// </summary>
    public bool IsDeckList => List is DeckList;

    protected override bool ConsumeClickEvents => true;

    private static DeckEditingModel Model => DeckEditingModel.Instance;

    protected override void OnAwake()
    {
        base.OnAwake();
        // Read only once, when the cell awakes. The template is null if there is no editor or if
        // the editor has not loaded one.
        CardListDraggable!.DraggingTemplate = EditDeckController.Instance?.DraggableTemplate;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (IsDeckList)
            ShowSlot();
        else
            ShowInCollection();
    }

    protected override void OnDragStarted(DragStartedEventArgs args)
    {
        AudioSystem.PostEvent(PickupSound);
        if (GetComponentInParents<EditDeckController>() is { } editor)
        {
            // Gives the dragged copy the size of a selected card on the scaled page. With a
            // UIScale of 0.8 the factor is 0.8 * 1.25 = 1, so a picture 100 wide gives a copy 100
            // wide. Outside an editor the copy is not resized.
            var scale = editor.UIScale * SelectedCardScale;
            args.DraggedComponent.Resize(cardImage.Width * scale, cardImage.Height * scale);
        }
        DeselectAll();
        ShowFace(false);
        // In the collection, a shadow of the card stays in its place.
        if (!IsDeckList)
            cardImage.Visible = cardFrame.Visible = true;
    }

    /// <summary>A drop changes the model, which then updates both lists.</summary>
    protected override void OnDragEnded(DragEndedEventArgs args) => Refresh();

    private void ShowSlot()
    {
        var isFilled = SpellDefinition != null;
        cardDisabledOverlay.Sprite!.SpriteName = EmptySprite;
        ShowFace(isFilled);
        cardLockIcon.Visible = !Model.CanRemove(SpellDefinition);
        // An empty slot has nothing to drag, and a locked card must stay in the deck. Until the
        // tutorial battles are finished, no slot can be dragged.
        Draggable!.EngineEnabled = isFilled && !cardLockIcon.Visible && TutorialsModel.Instance.AreAllTutorialBattlesFinished;
    }

    private void ShowInCollection()
    {
        var isFound = CardAlreadyFound;
        // A card that is not found never counts as used up, so it gets the locked overlay but not
        // the label about its use in the deck.
        var isUsedUp = isFound && MaxNumberInDeck;
        cardDisabledOverlay.Sprite!.SpriteName = isFound ? EmptySprite : LockedSprite;
        ShowFace(isFound);
        // ShowFace has just hidden these two for a card that is not found. They are turned on
        // again, so the player sees a grey picture and the title, but no frame or badges.
        cardImage.Visible = title.Visible = true;
        cardImage.GreyOutPicture(!isFound || isUsedUp);
        newCardIndicator.HideIfInDeck = false;
        maxUsedInDeckLabel.Visible = isUsedUp;
        if (isUsedUp)
        {
            maxUsedInDeckLabel.SetLocalizationSettings(
                Model.AllowsDuplicatesOf(SpellDefinition!) ? "edit_deck_card_max_used_in_deck" : "edit_deck_card_in_use",
                Game.Settings.SpellProgressSettings!.MaxNumOfDuplicatesInDeck(SpellType).ToStringLookup());
        }
        // A card that the model does not allow to be removed cannot be dragged from the collection
        // either.
        Draggable!.EngineEnabled = isFound && !isUsedUp && Model.CanRemove(SpellDefinition);
        // CardListDraggable compares movements with this target to tell a drag from scrolling.
        // Without a target, no movement counts as leading towards the deck.
        CardListDraggable!.DropTarget = EditDeckController.Instance?.HeaderGroup;
    }

    /// <summary>Shows either the card with all its badges or an overlay.</summary>
    private void ShowFace(bool shown)
    {
        cardImage.Visible = title.Visible = cardFrame.Visible = shown;
        manaGroup.Visible = rankRenderer.Visible = upgradeGlow.Visible = shown;
        cardDisabledOverlay.Visible = !shown;
    }
}
