using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The game-world session alone keeps its clock in step with the server's.</summary>
public class ServerCommunicationSettingsZL : ServerCommunicationSettings
{
    public ServerCommunicationSettingsZL() => this[ServerType.Gameworld] = new SessionSettings { SynchronizeTime = true };
}
