using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>Collects every play with a positive score. Defensive cards are collected whatever their score.</summary>
public class CreateAndScorePossibilitiesBehavior(
    List<CardInfo> cardsInHand, List<AIIdea> possibilities, List<SpellType>? defensiveSpells) : WizardBehaviour
{
    private AIBrain? brain;

    protected override Status Update()
    {
        brain = new AIBrainV4(WizardPlayer, Owner.brainSettings);
        possibilities.Clear();
        foreach (var card in cardsInHand)
        {
            foreach (var response in brain.ThinkAboutAll(card, true))
            {
                if (response.HowGoodItIs <= NFloat.Zero && defensiveSpells?.Contains(card.SpellType) != true)
                    continue;
                possibilities.Add(new AIIdea { Card = card, Response = response, Owner = Side });
            }
        }
        return Status.Success;
    }
}

/// <summary>Collects the best play of each card, without those that the brain marks to be discarded.</summary>
public class CreatePossibilitiesBehaviour(List<CardInfo> cardsInHand, List<AIIdea> possibilities) : WizardBehaviour
{
    private AIBrain? brain;

    protected override Status Update()
    {
        possibilities.Clear();
        brain = new AIBrainV4(WizardPlayer, Owner.brainSettings);
        for (var i = 0; i < cardsInHand.Count; i++)
        {
            var card = cardsInHand[i];
            if (card?.Settings == null)
                continue;
            var response = brain.ThinkAbout(card.CardInHandInfo, false);
            if (unchecked((int)(long)response.HowGoodItIs) == (int)brain.getSackPriority())
                continue;
            possibilities.Add(new AIIdea { CardIndex = i, Card = card, Response = response, Owner = Side });
        }
        brain.HowGoodEnemySideIsAfterDelay.Clear();
        brain.HowGoodMySideIsAfterDelay.Clear();
        return Status.Success;
    }
}

/// <summary>Adds one play per card without a score.</summary>
public class PreparePossibilitiesBehaviour(List<CardInfo> cardsInHand, List<AIIdea> possibilities) : WizardBehaviour
{
    protected override Status Update()
    {
        possibilities.Clear();
        for (var i = 0; i < cardsInHand.Count; i++)
        {
            if (cardsInHand[i]?.Settings != null)
                possibilities.Add(new AIIdea { CardIndex = i, Card = cardsInHand[i], Owner = Side });
        }
        return Status.Success;
    }
}

/// <summary>
/// Lowers every score, most for the kinds of card with the most plays. The random value is always 0, but it must be drawn to
/// keep the random sequence.
/// </summary>
public class AddNoiseToPossibilitiesBehaviour(List<AIIdea> possibilities) : WizardBehaviour
{
    protected override Status Update()
    {
        var corrections = GetRandomnessCorrectionMatrix(possibilities);
        for (var i = 0; i < possibilities.Count; i++)
        {
            var idea = possibilities[i];
            var response = idea.Response;
            var power = Owner.brainSettings.RandomNoisePower;
            NFloat random = RandomnessProvider.Range(0, 1);
            response.HowGoodItIs += power * (random - corrections[idea.Card.SpellType]);
            idea.Response = response;
            possibilities[i] = idea;
        }
        return Status.Success;
    }

    public static Dictionary<SpellType, NFloat> GetRandomnessCorrectionMatrix(List<AIIdea> ideas) =>
        ideas.CountBy(idea => idea.Card.SpellType)
            .ToDictionary(group => group.Key, group => NFloat.One - NFloat.One / (group.Value + 1));
}

/// <summary>Sorts the plays so that the best one comes last.</summary>
public class RankPossibilitiesBehaviour(List<AIIdea> possibilities) : WizardBehaviour
{
    private static readonly Comparison<AIIdea> ByScore = static (a, b) =>
        a.Response.HowGoodItIs.CompareTo(b.Response.HowGoodItIs);

    protected override Status Update()
    {
        UnstableSort.Sort(possibilities, ByScore);
        return Status.Success;
    }
}
