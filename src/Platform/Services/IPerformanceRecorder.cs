namespace Gloamcraft.Platform;

/// <summary>Records the frame rate by scene and the duration of loading.</summary>
public interface IPerformanceRecorder
{
    /// <summary>Records an event.</summary>
    void Mark(string what);

    /// <summary>Ends the current experiment and starts another one.</summary>
    void BeginExperiment(string name);

    void StartTimer(string name);

    void StopTimer(string name);

    /// <summary>Like <see cref="Scenes.Load"/>, but with a measurement of the time.</summary>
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

    // The duration is logged by an event, because the scene is created in a later step of the frame.
    public void LoadScene(string name, bool additive)
    {
        StartTimer(name);
        Scenes.SceneLoaded -= OnSceneLoaded;
        Scenes.SceneLoaded += OnSceneLoaded;
        Scenes.Load(name, additive);
    }

    private void OnSceneLoaded(Scene scene, bool additive) => StopTimer(scene.Name);
}
