using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Only the game world session synchronises its clock with the server.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(ServerCommunicationSettings))]
public class ServerCommunicationSettingsZL : ServerCommunicationSettings
{
    // The required accuracy is low, but at least one response is needed. Otherwise the menu would use the device's clock for
    // its first seconds.
    public ServerCommunicationSettingsZL() =>
        this[ServerType.Gameworld] = new SessionSettings { SynchronizeTime = true, RequiredTimeAccuracy = 30_000 };
}
