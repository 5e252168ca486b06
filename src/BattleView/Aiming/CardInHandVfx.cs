using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>An effect that a card wears while it is in the hand.</summary>
public class CardInHandVfx : BattleObjectView
{
    public IHasVfxCard? Card { get; private set; }

    /// <summary>By a tap, not by a drag.</summary>
    public virtual void OnCardSelected()
    {
    }

    public virtual void OnCardDragStarted()
    {
    }

    public virtual void OnCardReplace()
    {
    }

    /// <summary>Any card of the same player.</summary>
    protected virtual void OnCardScheduled(SpellAction action)
    {
    }

    /// <summary>The card has something to show.</summary>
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
