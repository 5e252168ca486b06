using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>
/// The configuration of a <see cref="GameServer"/>. The defaults start a server on free loopback ports that keeps its data in
/// memory.
/// </summary>
public sealed record ServerOptions
{
    /// <summary>The address to listen on.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The host name or address that clients connect to. By default, it is the address to listen on.</summary>
    public string? PublicAddress { get; init; }

    /// <summary>The port of the settings. The other servers use the ports after it. 0 chooses free ports.</summary>
    public int Port { get; init; }

    /// <summary>
    /// How many players can connect from one address, for example a school's, before they share the limits of one player each.
    /// </summary>
    public int PlayersOfAddress { get; init; } = Limits.UsualPlayersOfAddress;

    /// <summary>The database file. If it is empty, all data is kept in memory and lost at the end.</summary>
    public string DataFile { get; init; } = "";

    /// <summary>
    /// The disk space for recorded battles, in megabytes. When it is used up, the player with the largest recordings loses the
    /// oldest.
    /// </summary>
    public int MegabytesOfRecordings { get; init; } = 1000;

    /// <summary>
    /// Whether unfinished battles that began with another version of the records are kept for a later server. By default they are
    /// deleted, because they cannot continue.
    /// </summary>
    public bool KeepsObsoleteBattles { get; init; }

    /// <summary>The game's records. The default is those of the program.</summary>
    public SettingsProvider? Mechanics { get; init; }

    /// <summary>The settings documents for clients. The server adds its own addresses.</summary>
    public string GeneralSettings { get; init; } = "{}";
    public string PaymentSettings { get; init; } = "{}";

    /// <summary>The folder with the packed content that clients download. It is empty if there is none.</summary>
    public string ContentFolder { get; init; } = "";

    /// <summary>Returns other downloadable content by its path, or null if there is none.</summary>
    public Func<string, byte[]?>? LooseContent { get; init; }

    /// <summary>
    /// Returns a text by language code and key, or null if there is none. The server uses it for all texts that it writes itself.
    /// </summary>
    public Func<string, string, string?>? Texts { get; init; }

    /// <summary>The length of a battle tick in milliseconds. Clients expect 200. Tests use less to run faster.</summary>
    public int BattleTickMillis { get; init; } = OnlineBattle.TickSize;

    /// <summary>Allows the requests of the debug menu, with which players grant themselves anything.</summary>
    public bool AllowsCheats { get; init; }

    /// <summary>Grants the store's products although nobody pays.</summary>
    public bool AllowsPretendPurchases { get; init; }

    /// <summary>
    /// New accounts start after the tutorials, with a high level, all cards, gold, gems and every feature unlocked.
    /// </summary>
    public bool MakesVeterans { get; init; }

    /// <summary>New accounts start without tutorials, as beginners with a full deck.</summary>
    public bool SkipsTutorials { get; init; }

    /// <summary>
    /// The key of the support desk. It gives access to all tickets, and every client gets it. If it is empty, there is no support
    /// desk.
    /// </summary>
    public string SupportKey { get; init; } = "";

    /// <summary>
    /// The folder for state dumps of battles that diverged between the players. If it is empty, none are collected.
    /// </summary>
    public string DumpFolder { get; init; } = "";

    /// <summary>Adds computer players and their guilds, so that a single player finds others.</summary>
    public bool HasComputerPlayers { get; init; }

    /// <summary>
    /// Enables circles: players who enter the same word become friends. Without them, earlier members can still sign in.
    /// </summary>
    public bool HasCircles { get; init; } = true;

    /// <summary>
    /// The word that clients suggest to players without a circle. Some computer players use it too. It should be empty on a
    /// public server, where it would make all players friends.
    /// </summary>
    public string ProposedWord { get; init; } = "";

    /// <summary>The clock for chests, offers, quests and events.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The clock for battles and matchmaking.</summary>
    public TimeProvider BattleTime { get; init; } = TimeProvider.System;

    /// <summary>The random numbers for chests, offers and quests. Secrets never use it.</summary>
    public Random Random { get; init; } = new();

    /// <summary>Causes faults in tests.</summary>
    public FaultInjector? FaultInjector { get; init; }

    /// <summary>
    /// Called when a change could not be written to the disk and was rolled back. It can be called on any thread.
    /// </summary>
    public Action? NotSaved { get; init; }

    public Action<string> Log { get; init; } = static line => EngineLog.Info("Server: " + line);

    /// <summary>
    /// The factor by which the rate limits are raised for test clients. These are programs, or play faster battles, so they send
    /// more requests than people.
    /// </summary>
    internal double RateLimitFactor { get => field * OnlineBattle.TickSize / BattleTickMillis; init; } = 1;

    /// <summary>Features in addition to those that the server finds by reflection.</summary>
    internal IReadOnlyList<Feature> FurtherFeatures { get; init; } = [];

    internal string VisibleAddress => PublicAddress ?? (Address.Equals(IPAddress.Any) ? Dns.GetHostName() : Address.ToString());
}
