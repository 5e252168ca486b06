using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Shows the description and values of a card while the pointer rests on the card or holds it. This label contains the text,
/// and its parent is the speech bubble.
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

    /// <summary>The delay avoids showing descriptions while the pointer only moves across the cards.</summary>
    private const float SecondsUntilShown = 0.25f;

    private const int NumbersInLine = 2;

    /// <summary>A non-breaking space keeps a number on the same line as its name.</summary>
    private const char UnbrokenSpace = '\u00A0';

    private static readonly Color32 NumberColor = Color.Parse("#FFE9A8");
    private static readonly Dimension Margins = new(42f);
    private static readonly Dimension RoomAboveCard = new(250f);

    [Authored] private List<BaseCardRenderer> cardList = [];
    [Authored(Required = true)] private StateMachine animator;

    private BaseCardRenderer? lastSelectedCard;
    private Vector2 lastSelectedCardPos;
    private HintState hintState;
    private float secondsUntilFull;
    private BaseCardRenderer? pointedAt;
    private float secondsPointed;

    private NGroup Bubble => Parent!;

    private bool StandsLeftOfCard => LayoutSettings is { RightOffset.IsInitialized: true };

    public bool IsShownAt(BaseCardRenderer card) => hintState == HintState.ShownFull && card == lastSelectedCard;

    public void ShowCardDescription(EventArgs args)
    {
        var pressed = args.OriginalTarget as BaseCardRenderer ?? args.CurrentTarget as BaseCardRenderer;
        if (args is PressArgs { IsDown: true } && pressed?.Card != null)
            Show(pressed);
    }

    private void Show(BaseCardRenderer pressed)
    {
        if (pressed == lastSelectedCard)
        {
            hintState = HintState.ShownAnimating;
            secondsUntilFull = animator.CurrentState().Length;
            return;
        }
        Label!.Text = Describe(pressed.Card!);
        Label.ProcessTextImmediately();
        VisibleAndEnabled = Bubble.VisibleAndEnabled = true;
        var trigger = PlaceBubble(pressed);
        Bubble.ForceResize();
        GetComponent<GuiAnimRefPosition>()?.ResetStartValues();
        animator.ResetTrigger(Finish);
        animator.SetTrigger(trigger);
        animator.Advance(0f);
        secondsUntilFull = animator.CurrentState().Length;
        lastSelectedCard = pressed;
        lastSelectedCardPos = pressed.Position;
        hintState = HintState.ShownAnimating;
    }

    /// <summary>
    /// Returns the card's description, followed by its values at its current level. The amount of damage or healing is left out
    /// if the description names it.
    /// </summary>
    internal static string Describe(CardInfo card)
    {
        var description = card.Description;
        var numbers = SpellUpgradeDiff.Get(card.SpellType, card.LevelInfo).UpgradDiffs
            .Where(stat => stat.Key is not (LevelUpDiffKey.Damage or LevelUpDiffKey.Heal)
                || !description.Split(' ').Any(word => word.TrimEnd('.') == stat.OldValue))
            .Select(static stat => (Name: NLocalization.Get(stat.LocalizationKey), Value: CardStatInfo.Shorten(stat.OldValue)))
            .Select(static stat =>
                $"{stat.Name} {GuiUtil.ColorLabelText(NumberColor, stat.Value)}".Replace(' ', UnbrokenSpace))
            .Chunk(NumbersInLine).Select(static line => string.Join("   ", line));
        return string.Join('\n', [description, .. numbers]);
    }

    public void HideCardDescription()
    {
        lastSelectedCard = null;
        hintState = HintState.Hidden;
        secondsPointed = 0;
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
        FollowPointer();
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

    /// <summary>Positions the bubble at the card and returns the name of the animation to play.</summary>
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

    /// <summary>
    /// Shows the description after the pointer has rested on a card for a moment, and hides it when the pointer leaves the
    /// card.
    /// </summary>
    private void FollowPointer()
    {
        if (Input.IsHeld(0))
            return;
        var card = BattleMaster.Instance.BattleHasEnded ? null : CardAt(CameraEventManager?.LastHitNComponent.OrNull());
        if (card != pointedAt)
        {
            if (pointedAt != null && lastSelectedCard == pointedAt)
                HideCardDescription();
            pointedAt = card;
            secondsPointed = 0;
        }
        else if (card is { Visible: true, Card: not null } && hintState == HintState.Hidden
            && (secondsPointed += Clock.FrameTime) > SecondsUntilShown)
        {
            Show(card);
        }
    }

    private BaseCardRenderer? CardAt(NComponent? hit)
    {
        foreach (var card in cardList)
        {
            if (hit != null && (hit == card || hit.Parent == card))
                return card;
        }

        return null;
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
