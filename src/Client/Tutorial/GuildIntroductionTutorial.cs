namespace Gloamcraft.Client;

/// <summary>Tells what guilds are, at the first visit to their screen.</summary>
[Shell]
public class GuildIntroductionTutorial : SceneBehaviourProxy
{
    public NComponent? GuildScreenContent { get; set; }

    public void StartTutorial()
    {
    }
}
