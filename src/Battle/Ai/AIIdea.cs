namespace Gloamcraft.Battle;

/// <summary>One play of a card: its position and its score. A score of 0 means that there is no reason for the play.</summary>
public struct AIIdeaResponse
{
    public CardInfo Card;
    public NVector2 BestTarget;

    /// <summary>Null for cards that affect the whole battle.</summary>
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

/// <summary>A play that the bot's behaviour tree ranks against others.</summary>
public struct AIIdea
{
    /// <summary>The index of the card in the list that was scored.</summary>
    public int CardIndex;

    public CardInfo Card;
    public int MissingMana;
    public AIIdeaResponse Response { get; set; }
    public CreepOwner Owner;

    public override readonly string ToString() => SpellTypeLookup.ToStringLookup(Card.SpellType) + " " + Response.HowGoodItIs;
}
