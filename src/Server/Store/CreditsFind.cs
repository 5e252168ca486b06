using System.Text.Json.Serialization;

namespace Gloamcraft.Server;

/// <summary>Controls the gems hidden in the credits: clients show them while this tutorial step is unfinished.</summary>
[StoredAs("CreditsFind")]
internal sealed class CreditsFind : Feature, IListener<LoggingIn>
{
    private const int Step = 24;

    public void Handle(LoggingIn login)
    {
        var steps = login.Player.State.tutorialsProgress!.nonCompletedSteps;
        steps.RemoveAll(step => step == Step);
        if (!login.Player.Record<CreditsGems>().IsClaimed)
            steps.Add(Step);
    }

    [StoredAs("CreditsFind.Mark")]
    internal sealed class CreditsGems
    {
        [JsonPropertyName("IsClaimed")] public bool IsClaimed;
    }
}
