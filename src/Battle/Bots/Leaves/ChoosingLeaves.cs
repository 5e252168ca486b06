namespace Gloamcraft.Battle;

/// <summary>Casts the last play, however bad it is.</summary>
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

/// <summary>Casts the last play unless it is really bad.</summary>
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

/// <summary>Casts some weak play, or the weakest when all are good.</summary>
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
