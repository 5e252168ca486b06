namespace Gloamcraft.Platform;

public enum TuningEndpoint
{
    Sandbox,
    Production,
}

/// <summary>Knows from afar which settings suit a device.</summary>
public interface IRemoteTuning
{
    /// <param name="defaults">By key: flags, whole numbers and texts.</param>
    void Initialize(
        string buildVersion, bool usePersistentStorage, IReadOnlyDictionary<string, object> defaults, TuningEndpoint endpoint);

    /// <summary>Calls back with the values and the number of the device's group, if ever.</summary>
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
