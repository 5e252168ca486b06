using System.Net;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>How a server is set up. Without any changes it is a whole server in memory on free loopback ports.</summary>
public sealed record ServerOptions
{
    /// <summary>Where it listens.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The name or address that clients are sent to; that where it listens unless one is given.</summary>
    public string? PublicAddress { get; init; }

    /// <summary>The port of the settings; the other servers have those that follow. 0 takes any free ports.</summary>
    public int Port { get; init; }

    /// <summary>
    /// So many players can call from one address and each have a player's share of the server: those of a school or a tunnel.
    /// </summary>
    public int PlayersOfAddress { get; init; } = 32;

    /// <summary>The file that holds the players; empty for a server that forgets them.</summary>
    public string DataFile { get; init; } = "";

    /// <summary>What recorded battles may take on the disk. Then the oldest go.</summary>
    public int MegabytesOfRecordings { get; init; } = 1000;

    /// <summary>The game's records. Without a provider those of the program.</summary>
    public SettingsProvider? Mechanics { get; init; }

    /// <summary>The settings documents as clients get them, but for the addresses, which the server fills in.</summary>
    public string GeneralSettings { get; init; } = "{}";
    public string PaymentSettings { get; init; } = "{}";

    /// <summary>The packed content that clients download; empty when there is none.</summary>
    public string ContentFolder { get; init; } = "";

    /// <summary>What the content network holds beside that, by path; null for what is not there.</summary>
    public Func<string, byte[]?>? LooseContent { get; init; }

    /// <summary>A text by a language's code and its key, for all that the server words; null where there is none.</summary>
    public Func<string, string, string?>? Texts { get; init; }

    /// <summary>How long a tick of battle takes. Clients reckon with 200 milliseconds; a test may be in a hurry.</summary>
    public int BattleTickMillis { get; init; } = OnlineBattle.TickSize;

    /// <summary>Players may give themselves whatever they like, and have the debug menu for it.</summary>
    public bool AllowsCheats { get; init; }

    /// <summary>The store hands out its products although nothing is paid.</summary>
    public bool AllowsPretendPurchases { get; init; }

    /// <summary>
    /// New accounts begin past the tutorials: with a high level, all cards, gold and gems, and every feature open.
    /// </summary>
    public bool MakesVeterans { get; init; }

    /// <summary>New accounts are beginners with a full deck, whom no tutorial teaches.</summary>
    public bool SkipsTutorials { get; init; }

    /// <summary>Opens the support desk, and with it every ticket; all clients are given it. Empty for no desk.</summary>
    public string SupportKey { get; init; } = "";

    /// <summary>
    /// Where the states of battles are collected that ran differently on their players' devices; empty to collect none.
    /// </summary>
    public string DumpFolder { get; init; } = "";

    /// <summary>The world gets computer players and their guilds, so that one player alone finds company.</summary>
    public bool HasComputerPlayers { get; init; }

    /// <summary>Players find friends by a word that they share.</summary>
    public bool HasCircles { get; init; } = true;

    /// <summary>
    /// Offered to who looks for friends, and given by some of the computer players. Empty where strangers meet, who would all
    /// be friends.
    /// </summary>
    public string ProposedWord { get; init; } = "";

    /// <summary>The world's clock: chests, offers, quests and events follow it.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The clock of battles and of the wait for an opponent.</summary>
    public TimeProvider BattleTime { get; init; } = TimeProvider.System;

    /// <summary>The dice of chests, offers and quests. Secrets never come from it.</summary>
    public Random Random { get; init; } = new();

    /// <summary>What goes wrong on purpose.</summary>
    public FaultInjector? FaultInjector { get; init; }

    /// <summary>The disk did not take a change, which then has not happened. On any thread.</summary>
    public Action? NotSaved { get; init; }

    public Action<string> Log { get; init; } = static line => EngineLog.Info("Server: " + line);

    /// <summary>How many times faster than people its players are: those of tests are machines, or have faster battles.</summary>
    internal double Haste { get => field * OnlineBattle.TickSize / BattleTickMillis; init; } = 1;

    /// <summary>Beside those that the server finds by itself.</summary>
    internal IReadOnlyList<Feature> FurtherFeatures { get; init; } = [];

    internal string VisibleAddress => PublicAddress ?? (Address.Equals(IPAddress.Any) ? Dns.GetHostName() : Address.ToString());
}
