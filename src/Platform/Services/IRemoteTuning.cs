namespace Gloamcraft.Platform;

/// <summary>Changes settings of running programs from afar.</summary>
public interface IRemoteTuning
{
    void Start(string key);
}

internal sealed class LoggedRemoteTuning : IRemoteTuning
{
    public void Start(string key) => Host.LogInfo("Remote tuning is not available.");
}
