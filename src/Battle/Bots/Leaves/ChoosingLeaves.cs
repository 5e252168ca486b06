namespace Gloamcraft.Battle;

/// <summary>Casts the last play of the list, whatever its score.</summary>
public class ChooseAndExecuteSubOptimalBehaviour(List<AIIdea> possibilities) : WizardBehaviour
{
    protected override Status Update()
    {
        if (possibilities.Count == 0)
            return Status.Failure;
        Execute(possibilities[^1]);
        return Status.Success;
    }
}

/// <summary>Casts the last play of the list unless its score is very low.</summary>
public class ChooseAndExecuteBehaviour(List<AIIdea> possibilities) : WizardBehaviour
{
    private static readonly NFloat Threshold = -30;

    protected override Status Update()
    {
        if (possibilities.Count == 0)
            return Status.Failure;
        if (possibilities[^1].Response.HowGoodItIs > Threshold)
            Execute(possibilities[^1]);
        return Status.Success;
    }
}

/// <summary>Casts a random play with a low score, or the first play when no score is low.</summary>
public class AlwaysChooseAndExecuteWorstBehaviour(List<AIIdea> possibilities) : WizardBehaviour
{
    private static readonly NFloat Weak = 25;

    protected override Status Update()
    {
        if (possibilities.Count == 0)
            return Status.Failure;
        var weakOnes = possibilities.FindAll(static idea => idea.Response.HowGoodItIs <= Weak);
        Execute(weakOnes.Count > 0 ? RandomnessProvider.GetRandom(weakOnes) : possibilities[0]);
        return Status.Success;
    }
}
