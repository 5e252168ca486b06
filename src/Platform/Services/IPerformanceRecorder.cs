namespace Gloamcraft.Platform;

/// <summary>Collects how smoothly the game runs, scene by scene, and how long its loading takes.</summary>
public interface IPerformanceRecorder
{
    /// <summary>Notes a moment.</summary>
    void Mark(string what);

    /// <summary>Ends the one under way.</summary>
    void BeginExperiment(string name);

    void StartTimer(string name);

    void StopTimer(string name);

    /// <summary>As <see cref="Scenes.Load"/>, but timed.</summary>
    void LoadScene(string name, bool additive);
}

internal sealed class LoggedPerformanceRecorder : IPerformanceRecorder
{
    private readonly Dictionary<string, double> started = [];

    public void Mark(string what) => EngineLog.Info($"Performance recorder: {what}.");

    public void BeginExperiment(string name) => Mark(name);

    public void StartTimer(string name) => started[name] = Clock.RealTime;

    public void StopTimer(string name)
    {
        if (started.Remove(name, out var start))
            EngineLog.Info($"Performance timer: {name} took {(Clock.RealTime - start) * 1000:0} ms.");
    }

    // The scene is built in a later step of the frame.
    public void LoadScene(string name, bool additive)
    {
        StartTimer(name);
        Scenes.SceneLoaded -= OnSceneLoaded;
        Scenes.SceneLoaded += OnSceneLoaded;
        Scenes.Load(name, additive);
    }

    private void OnSceneLoaded(Scene scene, bool additive) => StopTimer(scene.Name);
}
