/*
 * Takes launches, named events and a customer id for attribution; the default implementation only
 * writes log lines and keeps no state, so its calls need no order.
 */
namespace Gloamcraft.Platform;

/// <summary>Reports to advertising networks which installations are used.</summary>
public interface IAttribution
{
    void Start(string developerKey, string applicationId);
    void SetCustomer(string id);
    void TrackLaunch();
    void Track(string name, IReadOnlyDictionary<string, string> values);
}

internal sealed class LoggedAttribution : IAttribution
{
    public void Start(string developerKey, string applicationId) => EngineLog.Info($"Attribution starts for {applicationId}.");

    /// <summary>
    /// The id itself stays out of the log.
    /// </summary>
    public void SetCustomer(string id) => EngineLog.Info("Attribution knows the customer.");

    public void TrackLaunch() => EngineLog.Info("Attribution: launch.");

    /// <summary>
    /// Logs only the name; the values are dropped, even when null.
    /// </summary>
    public void Track(string name, IReadOnlyDictionary<string, string> values) => EngineLog.Info($"Attribution: {name}.");
}
