namespace Gloamcraft.Battle;

/// <summary>Plays any kind of deck: it casts the card with the best score, unless it skips its turn.</summary>
public class QuorWizardPlayerBehaviorTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return SimpleSelector(
            new SkipTurnBehaviour(),
            Sequence(
                new AddCurrentHandBehaviour(cards),
                new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
                new AddNoiseToPossibilitiesBehaviour(ideas),
                new RankPossibilitiesBehaviour(ideas),
                new ChooseAndExecuteSubOptimalBehaviour(ideas)));
    }

    public override string ToString() => "Quor Behaviour Tree";
}
