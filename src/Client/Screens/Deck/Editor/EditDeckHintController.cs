namespace Gloamcraft.Client;

/// <summary>
/// While the player does not have enough cards, shows the wizard to the left of the deck with a hint about the missing
/// number. Dragging the deck moves the wizard out of the way.
/// </summary>
public class EditDeckHintController : NGroup
{
    private const float WideStrip = 3f;

    /// <summary>The distance in pixels that the deck must be dragged before it moves to its other position.</summary>
    private const float SnapDistance = 80f;
    private const int WizardPanelsBehind = 3;
    private const float ArrowLag = MathF.Tau / 5.5f;
    private static readonly Dimension WideHint = new(560f);

    [Authored(Required = true)] private NDraggableContentHolder editDeckDraggable;
    [Authored(Required = true)] private NLocalizedLabel hintLabel;
    [Authored(Required = true)] private NComponent fillerGroup;
    [Authored(Required = true)] private NComponent deckList;
    [Authored] private List<NComponent> arrows = [];

    /// <summary>The speeds at which they leave to the left, relative to the deck.</summary>
    [Authored] private float wizardMoveFactor, hintMoveFactor;
    [Authored] private float hideAnimDuration;
    private NGroup wizardGroup;
    private Dimension originalX, originalLabelX;
    private bool isWizardVisible = true;

    private float CurrentScale => editDeckDraggable.ContentGroup!.Transform.LocalScale.x;
    private float DeckOffset => deckList.LayoutSettings!.LeftOffset.Value;

    protected override void OnStart()
    {
        base.OnStart();
        if (DeckEditingModel.Instance.CanHaveFullDeck)
        {
            VisibleEnabledAndIncludeInLayout = false;
            FitScreen(() => PlaceDeck(0f));
            return;
        }
        Dimension usualOffset = DeckOffset;
        FitScreen(() => PlaceDeck(editDeckDraggable.Width > WideStrip * editDeckDraggable.Height ? WideHint : usualOffset));
        WriteHint();
        wizardGroup = EditDeckWizard.CreateFigure(this, PanelThatDrawsMe!.depth - WizardPanelsBehind);
        originalX = wizardGroup.X;
        originalLabelX = hintLabel.X;
        SafeSubscribe(editDeckDraggable, NDraggableContentHolder.OnDraggableContentMoved, OnDeckDrag);
        SafeSubscribe(editDeckDraggable, NDraggableContentHolder.OnDragFinished, OnDeckDragFinished);
        Loop01(PulseArrows, 1f);
    }

    /// <summary>The filler adds space on the right, so that the deck can be dragged up to the left edge.</summary>
    private void PlaceDeck(float offset)
    {
        deckList.LayoutSettings!.LeftOffset.SetAbsolute(offset);
        fillerGroup.LayoutSettings!.LeftOffset.SetAbsolute(offset + deckList.Width);
        fillerGroup.Width = MathF.Max(0f, editDeckDraggable.Width / CurrentScale - deckList.Width);
        Parent!.Resize(offset + deckList.Width + fillerGroup.Width, editDeckDraggable.Height);
        Parent.ForceResize();
        editDeckDraggable.ContentChanged(true);
    }

    private void WriteHint()
    {
        var model = DeckEditingModel.Instance;
        var missing = Math.Max(0, model.DeckSlots - model.CardsInDeckCount) + 1;
        hintLabel.SetLocalizationSettings(
            missing == 1 ? "edit_deck_not_enough_cards_one_more_for_{0}" : "edit_deck_not_enough_cards_for_{0}",
            missing == 1 ? null : [new PlaceholderParameter(missing.ToStringLookup(), false)], [model.ActiveWizard.LowerName()]);
    }

    private void PulseArrows(float progress)
    {
        for (var i = 0; i < arrows.Count; i++)
            arrows[i].Alpha = Scalar.Clamp(MathF.Sin(progress * MathF.Tau - i * ArrowLag) * 0.54f + 0.48f, 0.25f, 1f);
    }

    /// <summary>When the deck is dragged to the right, the wizard and the text keep their positions on the screen.</summary>
    private void OnDeckDrag()
    {
        var offset = editDeckDraggable.ContentOffset.x;
        wizardGroup.X = originalX + offset * (offset > 0f ? -1f / CurrentScale : wizardMoveFactor);
        hintLabel.X = originalLabelX + offset * (offset > 0f ? -1f / CurrentScale : hintMoveFactor);
    }

    private void OnDeckDragFinished()
    {
        var offset = editDeckDraggable.ContentOffset.x;
        var hidden = -DeckOffset * CurrentScale;
        if (offset >= 0f)
            return;
        isWizardVisible = offset >= (isWizardVisible ? -SnapDistance : hidden + SnapDistance);
        editDeckDraggable.AnimateContentMovement(
            new Vector3((isWizardVisible ? 0f : hidden) - offset, 0f), hideAnimDuration, EasingFunctions.EaseOutQuadratic);
    }
}
