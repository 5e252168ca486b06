using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// A script that can guide the player through a cast. It selects a card, and an animated hand shows where to drag it.
/// </summary>
public abstract class CastSpellTutorial : BattleTutorial
{
    private const float HandFadeSeconds = 0.25f;

    /// <summary>Null outside a guided cast.</summary>
    protected CardRendererSelectable? cardRenderer;

    /// <summary>True while a failed cast is being undone.</summary>
    private bool spellcastFailed;

    protected bool DragStarted { get; private set; }

    /// <summary>The position of the message during a guided cast.</summary>
    protected virtual Vector2 HintAnchorPoint => TutorialBattlesHints.MessageAnchorPointRight;

    protected static bool BestTargetExists(SpellType spellType) => HasTarget(spellType, onlyTheBestMoves: true);

    protected static bool AnyTargetExists(SpellType spellType) => HasTarget(spellType, onlyTheBestMoves: false);

    /// <summary>Waits until there is enough mana for the card, and then until the player casts any card anywhere.</summary>
    /// <param name="customHint">Shows the message in a different way.</param>
    protected IEnumerator CastSpell(
        CardRendererSelectable? card, NVector2 position, string? messageKey,
        bool shouldPauseBattle = true, Action<string?>? customHint = null, bool autoSelect = true)
    {
        // This is evaluated again each time, because the player may cast another card in the meantime.
        CardRendererSelectable? ChosenOrNamed() =>
            CardRendererSelectable.SelectedCard is { Card: not null } chosen ? chosen : card;

        // A cast that the player has started is not interrupted, and a selected card stays selected.
        while (ChosenOrNamed()?.Card is { } held
            && (!held.CanBePlayed || !held.DisplayEnoughMana || DragStarted || Wizard.AlreadyScheduled(null)))
        {
            yield return WaitBattleSeconds(Clock.FrameTime);
        }

        card = ChosenOrNamed();
        if (card?.Card == null)
            yield break;
        if (shouldPauseBattle)
            PauseBattle();
        card.Selected = autoSelect;
        cardRenderer = card;
        (customHint ?? SpellHint)(messageKey);
        if (card.Settings is SpawnUnitSpellSettings unit)
            ShowHand(card, unit.ClampCastPosition(Controller, MyWizard.Owner, position));
        DisableAllCardsExceptFor(card);
        while (cardRenderer != null)
            yield return null;
    }

    protected void SpellHint(string? key)
    {
        if (!string.IsNullOrWhiteSpace(key))
            BattleHint(key, TutorialBattlesHints.HintType.BattleMessageHint, () => HintAnchorPoint);
    }

    /// <summary>Shows a message of praise after the delay. It closes automatically, even while the battle is paused.</summary>
    protected void GoodJobHint(string key, float delay, float linger, Func<Vector2>? anchor = null) =>
        InvokeAfterSeconds(delay, () => BattleHint(
            key, TutorialBattlesHints.HintType.BattleMessageHint,
            anchor ?? (static () => TutorialBattlesHints.MessageAnchorPoint), closeAfter: linger));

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
        RestoreAllCards();
        ResumeBattle();
        HintController.Instance.CloseAll(force: true);
    }

    /// <summary>
    /// Disables all cards if <paramref name="target"/> is null. Other copies of the same card stay enabled, because players
    /// cannot distinguish them.
    /// </summary>
    protected static void DisableAllCardsExceptFor(CardRendererSelectable? target)
    {
        foreach (var card in CardInHandList.Cards)
            card.Clickable = card == target || card.Settings is { } settings && settings == target?.Settings;
    }

    protected static void RestoreAllCards()
    {
        foreach (var card in CardInHandList.Cards)
            card.Clickable = true;
        TutorialOverlay.ClearAll();
    }

    private static bool HasTarget(SpellType spellType, bool onlyTheBestMoves) =>
        MiniAI.FindBestTarget(Controller, SpellTypeUtil.SpellSettings(spellType)!, onlyTheBestMoves) != null;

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

    /// <summary>The animated hand is hidden while the player drags a card.</summary>
    private void OnDragChanged(bool isDragging)
    {
        DragStarted = isDragging;
        FadeAnimator.Fade(Hand, !isDragging, HandFadeSeconds);
    }
}
