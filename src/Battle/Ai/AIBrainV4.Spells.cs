namespace Gloamcraft.Battle;

public sealed partial class AIBrainV4
{
    /// <summary>
    /// Asks the card for its plays in every lane. A spell that affects the whole battle returns the same play for each lane.
    /// </summary>
    public List<AIIdeaResponse> SpellCardThink(CardInfo card)
    {
        var ideas = new List<AIIdeaResponse>();
        var lanes = ShuffledLanes();
        for (var i = 0; i < lanes.Count; i++)
        {
            if (BotCards.Plays(new CardInLane(this, card, lanes[i], aiSettings)) is { } found)
                ideas.AddRange(found);
        }

        return ideas;
    }
}
