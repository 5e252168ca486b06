using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// A slot of the hand. While there is not enough mana, the card is grey and is filled in clockwise. It glows once it can be
/// played.
/// </summary>
public class CardInHandRenderer : CardRendererBattle
{
    protected const float QuickFade = 0.2f;

    private const float CastFade = 0.4f;
    private const float GrayOutPerSecond = 3f;

    /// <summary>More than the widgets of one card differ in depth.</summary>
    private const int DepthPerCard = 50;

    /// <summary>Contains everything visible of the card. It leaves the slot while the card is raised, dragged or dealt.</summary>
    [Authored(Required = true)] private NGroup cardHolder;

    [Authored] private CardSprite? cardSprite;

    /// <summary>
    /// The picture of a dragged or dealt card. It is drawn above the hand, so it cannot be part of the hand's combined mesh.
    /// </summary>
    [Authored] private NComponent? cardTexture;

    [Authored] private NComponent? cardTextureProgress;
    [Authored] private CardRendererTitle? title;
    [Authored] private CardInHandVfxHolder? vfxHolder;
    [Authored] private NComponent? cardReadySprite;

    /// <summary>The card that was last drawn. For a mimic this is the card that it had copied.</summary>
    private CardInfo? shownAs;

    private bool vfxShown;
    private bool isDragged;
    private int depthWhileDealt;

    public NGroup CardHolder => cardHolder;

    /// <summary>The card's position in the row, counted from the left. Null while the slot is empty.</summary>
    public int? Place { get; set; }

    /// <summary>
    /// Whether the card is on its way from the deck to its slot. It is then drawn in front of the cards that it passes.
    /// </summary>
    public bool IsBeingDealt
    {
        get => depthWhileDealt != 0;
        set
        {
            if (value == IsBeingDealt)
                return;
            var depth = value ? (Index + 1) * DepthPerCard : 0;
            UpdateDepths(depth - depthWhileDealt);
            depthWhileDealt = depth;
            ToggleCardTexture(isDragged || value);
        }
    }

    public bool IsScheduled => Card != null && (List is CardInHandList hand ? hand.IsScheduled(this) : Card.AlreadyScheduled);

    public override bool Selectable => Card != null && !IsSpectating;

    /// <summary>Shows a card that was drawn or has been returned, and ends any animation of the previous card.</summary>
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
        // A tutorial may lock cards that the player could pay for.
        var playable = affordable && (Clickable || IsSpectating);
        var step = Clock.FrameTime * GrayOutPerSecond;
        cardSprite.SetProgress(1f - missing);
        cardSprite.GrayOut = Scalar.Clamp01(cardSprite.GrayOut + (playable ? -step : step));
        FadeGlow(playable);
        if (!isDragged && !IsBeingDealt)
            return;
        // Over the battlefield only the frame and the cost remain visible, so that the picture does not cover the target.
        cardTexture?.Alpha = isDragged && Casting is { IsOverBattlefield: true } ? 0f : 1f;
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

    /// <summary>A tap on a card whose description is shown does not change the selection.</summary>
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
        ToggleCardTexture(IsBeingDealt);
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
