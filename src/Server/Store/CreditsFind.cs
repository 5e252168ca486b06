namespace Gloamcraft.Server;

/// <summary>A client hides the gems in its credits while this step is unfinished: until they have been paid.</summary>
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
