using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>How a server is set up. Without any changes it is a whole server in memory on free loopback ports.</summary>
public sealed class ServerOptions
{
    /// <summary>Where it listens.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The name or address that clients are sent to; that where it listens unless one is given.</summary>
    public string? PublicAddress { get; init; }

    /// <summary>The port of the settings; the other servers have those that follow. 0 takes any free ports.</summary>
    public int Port { get; init; }

    /// <summary>The file that holds the players; empty for a server that forgets them.</summary>
    public string DataFile { get; init; } = "";

    /// <summary>The game's records. Without a provider those of the program.</summary>
    public SettingsProvider? Mechanics { get; init; }

    /// <summary>The settings documents as clients get them, but for the addresses, which the server fills in.</summary>
    public string GeneralSettings { get; init; } = "{}";
    public string PaymentSettings { get; init; } = "{}";

    /// <summary>The packed content that clients download; empty when there is none.</summary>
    public string ContentFolder { get; init; } = "";

    /// <summary>How long a tick of battle takes. Clients reckon with 200 milliseconds; a test may be in a hurry.</summary>
    public int BattleTickMillis { get; init; } = OnlineBattle.TickSize;

    /// <summary>What goes wrong on purpose.</summary>
    public Mishaps? Mishaps { get; init; }

    public Action<string> Log { get; init; } = static line => EngineLog.Info("Server: " + line);

    internal string VisibleAddress => PublicAddress ?? (Address.Equals(IPAddress.Any) ? Dns.GetHostName() : Address.ToString());
}
