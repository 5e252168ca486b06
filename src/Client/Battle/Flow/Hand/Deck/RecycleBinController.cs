using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Discards a card that the player selects. It is visible only when the next draw would not fit into the hand.</summary>
public class RecycleBinController : NGroup
{
    [Authored] public Color NormalColor = Color.White;
    [Authored] public Color HoverOverColor = Color.White;
    [Authored(Required = true)] public NComponent BinSprite;
    [Authored] public float ColorAnimationDuration = 0.2f;

    [Authored(Required = true)] private NextCardRenderer wasteCardRenderer;

    private CardInfo? recycleBinCard;
    private NAnimation? colorAnimation;

    public void Init() => recycleBinCard = BattleMaster.Instance.UserPlayer?.Deck.RecycleBinCard;

    /// <summary>Returns false if the cast was refused. The card then stays in the hand.</summary>
    public bool RemoveCard(CardInHandRenderer renderer)
    {
        // The cast position contains the index of the card in the deck.
        if (renderer.Card is not { } card || recycleBinCard?.Wizard is not { } wizard
            || wizard.ScheduleSpellCasting(recycleBinCard, new NVector2(wizard.Deck.GetCardIndex(card), NFloat.Zero)) == null)
        {
            return false;
        }
        Enabled = false;
        FadeAnimator.FadeOut(this, (float)BattleBinding.Settings.SpellDelay);
        wasteCardRenderer.Data = card;
        wasteCardRenderer.BurnCardAnimation();
        wasteCardRenderer.MoveToWorldPosition(renderer.CardHolder.Transform.Position);
        renderer.Selected = false;
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, OnMouseClick);
        SafeSubscribe(this, DropTargetAddon.DroppedOn, OnDropTarget);
        SafeSubscribe(this, DropTargetAddon.DragHoverTargetChanged, OnDragHoverTargetChanged);
        BinSprite.Widget!.SetColorAndPreserveAlpha(NormalColor);
    }

    protected override void EngineUpdate()
    {
        if (recycleBinCard is not { Wizard: { CardsInHand: var hand } wizard, AlreadyScheduled: var scheduled })
            return;
        var overflow = hand.CardLimit < hand.Cards.Count + wizard.NextCardAmount;
        Enabled = overflow && !scheduled;
        Visible = overflow || scheduled;
        if (!scheduled)
            Alpha = 1f;
    }

    private void OnMouseClick()
    {
        if (CardRendererSelectable.SelectedCard is CardInHandRenderer selected && RemoveCard(selected))
            wasteCardRenderer.SetPivotPosition(PivotPosition(0.5f, 0.5f), 0.5f, 0.5f);
    }

    private void OnDropTarget(EventArgs args)
    {
        if (args is DroppedOnEventArgs { SourceComponent: CardInHandRenderer dropped })
            RemoveCard(dropped);
    }

    private void OnDragHoverTargetChanged(EventArgs args)
    {
        var hovered = ((DragHoverTargetChangedEventArgs)args).HoveredDropTarget == this;
        var sprite = BinSprite.Widget!;
        NAnimator.StopAndClearAnimation(ref colorAnimation, skipCallback: true);
        colorAnimation = AddAnimation(
            sprite.SetColorAndPreserveAlpha, EasingFunctions.Linear, sprite.Color, hovered ? HoverOverColor : NormalColor,
            ColorAnimationDuration);
    }
}
