namespace Gloamcraft.Platform;

/// <summary>Collects how smoothly the game runs, scene by scene.</summary>
public interface IPerformanceRecorder
{
    void Start();
    void Mark(string what);
}

internal sealed class LoggedPerformanceRecorder : IPerformanceRecorder
{
    public void Start() => Host.LogInfo("Performance recorder starts.");

    public void Mark(string what) => Host.LogInfo($"Performance recorder: {what}.");
}
