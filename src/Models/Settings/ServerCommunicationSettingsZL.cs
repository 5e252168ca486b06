using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The game-world session alone keeps its clock in step with the server's.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(ServerCommunicationSettings))]
public class ServerCommunicationSettingsZL : ServerCommunicationSettings
{
    // Any answer is good enough, but one there must be: else the menu would run its first seconds on the device's clock.
    public ServerCommunicationSettingsZL() =>
        this[ServerType.Gameworld] = new SessionSettings { SynchronizeTime = true, RequiredTimeAccuracy = 30_000 };
}
