namespace Gloamcraft.Battle;

/// <summary>One play of a card: where, and how good it is. 0 means that nothing speaks for it.</summary>
public struct AIIdeaResponse
{
    public CardInfo Card;
    public NVector2 BestTarget;

    /// <summary>None for cards that act on the whole battle.</summary>
    public Lane? Lane;

    public NFloat HowGoodItIs;

    public AIIdeaResponse(CardInfo card, NVector2 bestTarget, Lane? lane, NFloat howGoodItIs)
    {
        Card = card;
        BestTarget = bestTarget;
        Lane = lane;
        HowGoodItIs = howGoodItIs;
    }
}

/// <summary>A play that a bot's behaviour ranks against others.</summary>
public struct AIIdea
{
    /// <summary>The card's place in the list that was weighed.</summary>
    public int CardIndex;

    public CardInfo Card;
    public int MissingMana;
    public AIIdeaResponse Response { get; set; }
    public CreepOwner Owner;

    public override readonly string ToString() => SpellTypeLookup.ToStringLookup(Card.SpellType) + " " + Response.HowGoodItIs;
}
