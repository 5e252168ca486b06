namespace Gloamcraft.Battle;

public sealed partial class AIBrainV4
{
    /// <summary>Every lane is asked, also by spells that act on the whole battle: their plays come once for each lane.</summary>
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
