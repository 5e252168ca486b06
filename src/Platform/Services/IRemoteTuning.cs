namespace Gloamcraft.Platform;

public enum TuningEndpoint
{
    Sandbox,
    Production,
}

/// <summary>Provides settings for this device from a remote service.</summary>
public interface IRemoteTuning
{
    /// <param name="defaults">Booleans, integers and texts by key.</param>
    void Initialize(
        string buildVersion, bool usePersistentStorage, IReadOnlyDictionary<string, object> defaults, TuningEndpoint endpoint);

    /// <summary>Calls back with the values and the number of the device's test group. The callback may never run.</summary>
    void Fetch(Action<IReadOnlyDictionary<string, object>, int> onFetched);
}

internal sealed class LoggedRemoteTuning : IRemoteTuning
{
    public void Initialize(
        string buildVersion, bool usePersistentStorage, IReadOnlyDictionary<string, object> defaults, TuningEndpoint endpoint) =>
        EngineLog.Info($"Remote tuning: version {buildVersion}, {defaults.Count} settings, {endpoint}.");

    public void Fetch(Action<IReadOnlyDictionary<string, object>, int> onFetched) =>
        EngineLog.Info("Remote tuning is not available.");
}
