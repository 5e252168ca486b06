using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// A slot of the hand. Its card is grey and fills like a clock while the mana for it gathers, and glows once it is there.
/// </summary>
public class CardInHandRenderer : CardRendererBattle
{
    protected const float QuickFade = 0.2f;

    private const float CastFade = 0.4f;
    private const float GrayOutPerSecond = 3f;

    /// <summary>All that is seen of the card. It leaves the slot while the card is raised, dragged or dealt.</summary>
    [Authored(Required = true)] private NGroup cardHolder;

    [Authored] private CardSprite? cardSprite;

    /// <summary>
    /// The picture of a dragged card, which is drawn above the hand and so can't be part of the hand's one mesh.
    /// </summary>
    [Authored] private NComponent? cardTexture;

    [Authored] private NComponent? cardTextureProgress;
    [Authored] private CardRendererTitle? title;
    [Authored] private CardInHandVfxHolder? vfxHolder;
    [Authored] private NComponent? cardReadySprite;

    /// <summary>The card itself, or what a mimic had turned into when it was last drawn.</summary>
    private CardInfo? shownAs;

    private bool vfxShown;
    private bool isDragged;

    public NGroup CardHolder => cardHolder;

    /// <summary>Where in the row its card lies, from the left, for as long as it is held.</summary>
    public int? Place { get; set; }

    public bool IsScheduled => Card != null && (List is CardInHandList hand ? hand.IsScheduled(this) : Card.AlreadyScheduled);

    public override bool Selectable => Card != null && !IsSpectating;

    /// <summary>Shows a card that is drawn, or has come back, whatever became of the last one.</summary>
    public void Deal(CardInfo card)
    {
        FadeAnimator.StopFading(this);
        Data = card;
        Alpha = 1f;
    }

    public void CastAnimation()
    {
        Enabled = false;
        FadeAnimator.FadeOut(this, CastFade);
    }

    public void ToggleCardTexture(bool shown)
    {
        cardTexture?.VisibleAndEnabled = shown;
        if (cardTexture != null)
            cardSprite?.MyComponent.Visible = !shown;
    }

    public void ShowCardReadyVFX() => FadeGlow(true);

    public void HideCardReadyVFX() => FadeGlow(false);

    protected virtual void UpdateSprite()
    {
        if (cardSprite == null)
            return;
        title?.FadedOut = Card == null;
        if (Card is not { Wizard: { } wizard } card)
        {
            cardSprite.GrayOut = 0f;
            return;
        }
        var affordable = card.DisplayEnoughMana;
        var missing = affordable ? 0f : Scalar.Clamp01(wizard.ManaTimer.ProgressForCard(card));
        var step = Clock.FrameTime * GrayOutPerSecond;
        cardSprite.SetProgress(1f - missing);
        cardSprite.GrayOut = Scalar.Clamp01(cardSprite.GrayOut + (affordable ? -step : step));
        FadeGlow(affordable);
        if (!isDragged)
            return;
        cardTexture?.Texture!.GrayOutFactor = cardSprite.GrayOut;
        cardTextureProgress?.Image!.fillAmount = missing;
    }

    protected override void OnStart()
    {
        base.OnStart();
        ToggleCardTexture(false);
    }

    protected override void EngineUpdate()
    {
        if (Card?.CardInHandInfo != shownAs)
            Refresh();
        UpdateSprite();
    }

    protected override void BeforeDataChanged(object? oldValue, object? newValue)
    {
        base.BeforeDataChanged(oldValue, newValue);
        if (ReferenceEquals(oldValue, newValue))
            return;
        FadeAnimator.StopFading(cardReadySprite);
        cardReadySprite?.Alpha = 0f;
        vfxShown = false;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        shownAs = Card?.CardInHandInfo;
        vfxHolder?.UpdateVfx(Card);
        if (Draggable is { } draggable)
        {
            Clickable = !IsSpectating;
            Visible = draggable.EngineEnabled = Wizard != null;
            Enabled = Wizard != null && !IsScheduled;
        }
        if (!string.IsNullOrWhiteSpace(SpriteName))
            cardTexture?.Texture!.mainTexture = CardResources.SpellTexture(SpriteName);
    }

    protected override void OnCardPress(EventArgs args)
    {
        base.OnCardPress(args);
        if (args is PressArgs { IsDown: true })
            PostUnlessBattleEnded("UI_INGAME_DECK_TAP_PRESS");
    }

    /// <summary>Reading about a card doesn't change the choice.</summary>
    protected override void OnCardTap()
    {
        if (SelectedCard == null || Casting?.CardInHandDescriptionHint?.IsShownAt(this) != true)
            base.OnCardTap();
    }

    protected override void OnSelectionChanged()
    {
        base.OnSelectionChanged();
        if (Selected && !isDragged)
            vfxHolder?.View?.OnCardSelected();
    }

    protected override void OnDragStarted(DragStartedEventArgs args)
    {
        isDragged = true;
        base.OnDragStarted(args);
        if (IsSpectating)
            return;
        vfxHolder?.View?.OnCardDragStarted();
        ToggleCardTexture(true);
        GuiUtil.SetPanel(this, (List?.PanelThatDrawsMe?.depth ?? 0) + 1);
    }

    protected override void OnDragEnded(DragEndedEventArgs args)
    {
        isDragged = false;
        ToggleCardTexture(false);
        GuiUtil.RemovePanel(this);
        base.OnDragEnded(args);
    }

    private void FadeGlow(bool shown)
    {
        if (shown == vfxShown)
            return;
        vfxShown = shown;
        FadeAnimator.Fade(cardReadySprite, shown, QuickFade);
    }
}
