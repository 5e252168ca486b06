namespace Gloamcraft.Client;

/// <summary>
/// Says what a card does for as long as it is held. This label is the text; its parent is the room that it pops up in.
/// </summary>
public class CardDescriptionHint : NLabel, ICheckedContent
{
    private enum HintState
    {
        Hidden,
        ShownAnimating,
        ShownFull,
    }

    private const string PopUp = "PopUp";
    private const string FlyInRight = "FlyInRight";
    private const string FlyInDown = "FlyInDown";
    private const string Finish = "FinishIt";

    private static readonly Dimension Margins = new(42f);
    private static readonly Dimension RoomAboveCard = new(250f);

    [Authored] private List<BaseCardRenderer> cardList = [];
    [Authored(Required = true)] private StateMachine animator;

    private BaseCardRenderer? lastSelectedCard;
    private Vector2 lastSelectedCardPos;
    private HintState hintState;
    private float secondsUntilFull;

    private NGroup Bubble => Parent!;

    private bool StandsLeftOfCard => LayoutSettings is { RightOffset.IsInitialized: true };

    public bool IsShownAt(BaseCardRenderer card) => hintState == HintState.ShownFull && card == lastSelectedCard;

    public void ShowCardDescription(EventArgs args)
    {
        var pressed = args.OriginalTarget as BaseCardRenderer ?? args.CurrentTarget as BaseCardRenderer;
        if (args is not PressArgs { IsDown: true } || pressed?.Card is not { } card)
            return;
        Label!.Text = card.Description;
        Label.ProcessTextImmediately();
        VisibleAndEnabled = Bubble.VisibleAndEnabled = true;
        var trigger = PlaceBubble(pressed);
        Bubble.ForceResize();
        GetComponent<GuiAnimRefPosition>()?.ResetStartValues();
        animator.ResetTrigger(Finish);
        animator.SetTrigger(trigger);
        animator.Advance(0f);
        secondsUntilFull = animator.CurrentState().Length;
        (lastSelectedCard, lastSelectedCardPos, hintState) = (pressed, pressed.Position, HintState.ShownAnimating);
    }

    public void HideCardDescription()
    {
        (lastSelectedCard, hintState) = (null, HintState.Hidden);
        VisibleAndEnabled = Bubble.VisibleAndEnabled = false;
        foreach (var trigger in (ReadOnlySpan<string>)[PopUp, FlyInRight, FlyInDown])
            animator.ResetTrigger(trigger);
        animator.SetTrigger(Finish);
    }

    void ICheckedContent.Check(Action<string> report) => animator.ExpectParameters(report, PopUp, FlyInRight, FlyInDown, Finish);

    protected override void OnStart()
    {
        base.OnStart();
        InputEventManager.Instance.Subscribe(GuiEventType.MouseUp, OnMouseUpEvent);
        InputEventManager.Instance.Subscribe(GuiEventType.MouseDrag, OnMouseDragged);
        foreach (var card in cardList)
            SafeSubscribe(card, MouseEvents.OnPress, ShowCardDescription);
    }

    protected override void EngineUpdate()
    {
        if (lastSelectedCard == null)
            return;
        if (!lastSelectedCard.Visible || lastSelectedCard.Position != lastSelectedCardPos)
            HideCardDescription();
        else if ((secondsUntilFull -= Clock.FrameTime) <= 0f)
            hintState = HintState.ShownFull;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        InputEventManager.PeekInstance?.Unsubscribe(GuiEventType.MouseUp, OnMouseUpEvent);
        InputEventManager.PeekInstance?.Unsubscribe(GuiEventType.MouseDrag, OnMouseDragged);
    }

    /// <summary>Answers how the text is to come in.</summary>
    private string PlaceBubble(BaseCardRenderer card)
    {
        var anchor = StandsLeftOfCard ? NComponentPosition.CenterLeft : NComponentPosition.TopCenter;
        var slot = card as CardInHandRenderer;
        var point = NComponentPositioningHelper.ToRootSpace(slot?.CardHolder ?? card, anchor);
        var size = slot == null ? Vector2.Zero : new Vector2(Width + Margins, RoomAboveCard);
        Bubble.PanelAddon?.ClippingType = slot == null ? UIDrawCall.Clipping.None : UIDrawCall.Clipping.AlphaClip;
        Bubble.Resize(size.x, size.y);
        Bubble.MoveTo(point.x - size.x / 2f, point.y - size.y);
        return slot != null ? PopUp : StandsLeftOfCard ? FlyInRight : FlyInDown;
    }

    private void OnMouseUpEvent(NEvent happened)
    {
        if (hintState != HintState.Hidden)
            HideCardDescription();
    }

    private void OnMouseDragged(NEvent happened)
    {
        var hit = CameraEventManager?.LastHitNComponent.OrNull();
        if (lastSelectedCard is { } card && hit != card && hit?.Parent != card)
            HideCardDescription();
    }
}
