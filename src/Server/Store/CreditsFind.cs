namespace Gloamcraft.Server;

/// <summary>Controls the gems hidden in the credits: clients show them while this tutorial step is unfinished.</summary>
internal sealed class CreditsFind : Feature, IListener<LoggingIn>
{
    private const int Step = 24;

    public void Hear(LoggingIn login)
    {
        var steps = login.Player.State.tutorialsProgress!.nonCompletedSteps;
        steps.RemoveAll(step => step == Step);
        if (!login.Player.Record<Mark>().IsClaimed)
            steps.Add(Step);
    }

    internal sealed class Mark
    {
        public bool IsClaimed;
    }
}
