using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>An effect on a card while it is in the hand.</summary>
public class CardInHandVfx : BattleObjectView
{
    public IHasVfxCard? Card { get; private set; }

    /// <summary>Called when the card is selected by a tap, not when it is dragged.</summary>
    public virtual void OnCardSelected()
    {
    }

    public virtual void OnCardDragStarted()
    {
    }

    public virtual void OnCardReplace()
    {
    }

    /// <summary>Called for all cards of the player.</summary>
    protected virtual void OnCardScheduled(SpellAction action)
    {
    }

    /// <summary>Called when the card raises an event for its effect.</summary>
    protected virtual void OnCardEvent(object? argument)
    {
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        UnsubscribeAll();
        Card = Data as IHasVfxCard;
        if (Card != null)
            SafeSubscribe(Card.ViewEvent, OnCardEvent);
        if (Card?.Wizard is { } wizard)
            SafeSubscribe(wizard.CardPlayScheduled, OnCardScheduled);
    }
}
