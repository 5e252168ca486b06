using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A script that can lead the player through a cast: one card is selected, and the hand drags it to its place.</summary>
public abstract class CastSpellTutorial : BattleTutorial
{
    private const float HandFadeSeconds = 0.25f;

    /// <summary>None outside a guided cast.</summary>
    protected CardRendererSelectable? cardRenderer;

    /// <summary>A failed cast is being taken back.</summary>
    private bool spellcastFailed;

    protected bool DragStarted { get; private set; }

    /// <summary>Waits until the card can be paid, and then until the player casts: any card, anywhere.</summary>
    protected IEnumerator CastSpell(CardRendererSelectable card, NVector2 position, string? messageKey)
    {
        // A cast that the player has begun is not taken away.
        while (card.Card is { } held
            && (!held.CanBePlayed || !held.DisplayEnoughMana || DragStarted || Wizard.AlreadyScheduled(null)))
            yield return WaitBattleSeconds(Clock.FrameTime);
        if (card.Card == null)
            yield break;
        Guide(card, messageKey);
        if (card.Settings is SpawnUnitSpellSettings unit)
            ShowHand(card, unit.ClampCastPosition(Controller, MyWizard.Owner, position));
        MakeOthersClickable(card, false);
        while (cardRenderer != null)
            yield return null;
    }

    /// <summary>The battle stands still until a card is cast.</summary>
    protected void Guide(CardRendererSelectable card, string? messageKey)
    {
        PauseBattle();
        cardRenderer = card;
        card.Selected = true;
        if (!string.IsNullOrWhiteSpace(messageKey))
        {
            BattleHint(messageKey, TutorialBattlesHints.HintType.BattleMessageHint,
                static () => TutorialBattlesHints.MessageAnchorPoint);
        }
    }

    protected override void OnBattleStarted()
    {
        SafeSubscribe(Wizard.CardPlayScheduled, OnCardPlayScheduled);
        SafeSubscribe(Wizard.SpellCastFailed, _ => TakeCastBack());
        SafeSubscribe(Wizard.NotEnoughMana, _ => TakeCastBack());
        SafeSubscribe(Casting.RaycastPanel, MouseEvents.OnDragStart, () => OnDragChanged(true));
        SafeSubscribe(Casting.RaycastPanel, MouseEvents.OnDragEnd, () => OnDragChanged(false));
        SafeSubscribe(CardInHandList, DraggableAddon.DragStarted, () => OnDragChanged(true));
        SafeSubscribe(CardInHandList, DraggableAddon.DragEnded, () => OnDragChanged(false));
        SafeSubscribe(CardInHandList, CardRendererSelectable.SelectionChanged, OnSelectionChanged);
    }

    protected virtual void OnCardPlayScheduled(SpellAction action)
    {
        if (cardRenderer == null)
            return;
        cardRenderer = null;
        CardRendererSelectable.DeselectAll();
        MakeOthersClickable(null, true);
        ResumeBattle();
        HintController.Instance.CloseAll(force: true);
        TutorialOverlay.ClearAll();
    }

    private static void MakeOthersClickable(CardRendererSelectable? spared, bool clickable)
    {
        foreach (var card in CardInHandList.Cards)
            card.Clickable = clickable || card == spared;
    }

    private void OnSelectionChanged()
    {
        if (cardRenderer == null || spellcastFailed)
            return;
        cardRenderer = CardRendererSelectable.SelectedCard ?? cardRenderer;
        cardRenderer.Selected = true;
    }

    private void TakeCastBack()
    {
        if (cardRenderer == null)
            return;
        spellcastFailed = true;
        CardRendererSelectable.DeselectAll();
        cardRenderer.Selected = true;
        cardRenderer.Draggable?.CancelDrag();
        spellcastFailed = false;
    }

    /// <summary>The hand is out of the way while the player tries.</summary>
    private void OnDragChanged(bool isDragging)
    {
        DragStarted = isDragging;
        FadeAnimator.Fade(Hand, !isDragging, HandFadeSeconds);
    }
}
