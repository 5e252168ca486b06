namespace Gloamcraft.Client;

/// <summary>The effect of a card while it is in the hand.</summary>
[Shell]
public class CardInHandVfx : BattleObjectView
{
    public virtual void OnCardSelected()
    {
    }

    public virtual void OnCardDragStarted()
    {
    }
}
