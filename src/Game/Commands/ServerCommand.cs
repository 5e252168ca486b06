using System.ComponentModel;
using System.Globalization;
using System.IO;
using System.Linq;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>Runs only the server, so that several games can connect to it.</summary>
internal sealed class ServerCommand : ServiceCommand
{
    private const int DefaultPort = 4700;

    public override string Name => "server";
    public override string Usage =>
        "[--port N] [--address IP] [--public HOST] [--data FILE] [--content FOLDER] [--cheats] [--bots] [--support-key KEY]"
        + " [--dumps FOLDER] [--neighbours N] [--recordings MB] [--no-circle] [--forget-password NAME]"
        + " [--ban PLAYER] [--unban PLAYER]";
    public override string Summary => "Runs the stand-in server alone.";

    public override string Details => """
          --port N           the port that games are given (4700); the next ones are used too
          --address IP       where it listens (127.0.0.1; 0.0.0.0 for other machines as well)
          --public HOST      the name or address under which games find it
          --data FILE        where it keeps the players (they are forgotten without one)
          --content FOLDER   what "game pack" has made, for games to download: they get its newest version
          --cheats           players get the debug menu, its cheats, and purchases that cost nothing
          --bots             adds sixty computer players and their four guilds, once and for good
          --support-key KEY  opens a support desk for games on this machine; the key, which they get, opens all tickets
          --dumps FOLDER     collects there what games say of battles that ran differently for their players
          --neighbours N     how many players may share one address (32): more for a school, or behind a tunnel
          --recordings MB    what recorded battles may take on the disk (1000), before the oldest go
          --no-circle        players find no friends by a shared word
          --forget-password NAME
                             tells a new password for who has joined a circle of friends under the name, and ends
          --ban PLAYER       keeps a player out, who is given by name or number, and ends; end the server before
          --unban PLAYER     lets the player in again, and ends

        A game joins it with --server HOST:PORT.
        To keep a copy of the players, end the server and copy the file that --data names. To go back to the copy, put it in the
        file's place, and delete the file of the same name with "-wal" at its end if there is one.
        """;

    public override int Run(Arguments arguments)
    {
        var port = arguments.Number("port", DefaultPort, 1, 65500);
        var address = ListeningAddress(arguments);
        var host = arguments.Option("public");
        var data = arguments.Option("data") ?? "";
        var content = arguments.Option("content") ?? "";
        var cheats = arguments.Flag("cheats");
        var bots = arguments.Flag("bots");
        var supportKey = arguments.Option("support-key") ?? "";
        var dumps = arguments.Option("dumps") ?? "";
        var neighbours = arguments.Number("neighbours", new ServerOptions().PlayersOfAddress, 1, 10_000);
        var circles = !arguments.Flag("no-circle");
        var forgetful = arguments.Option("forget-password");
        var (banned, unbanned) = (arguments.Option("ban"), arguments.Option("unban"));
        var recordings = arguments.Number("recordings", new ServerOptions().MegabytesOfRecordings, 1);
        arguments.End();
        if (host != null && Uri.CheckHostName(host) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
            throw new UsageException($"--public needs a host's name or IPv4 address, not '{host}'.");
        if (Directory.Exists(data))
            throw new UsageException($"--data needs a file, not the folder '{data}'.");
        if (Path.GetDirectoryName(data) is { Length: > 0 } home && !Directory.Exists(home))
            throw new UsageException($"There is no folder '{home}'.");
        if (content.Length > 0 && !Directory.Exists(content))
            throw new UsageException($"There is no folder '{content}'.");
        if (forgetful != null)
            return ForgetPassword(forgetful, data);
        if ((banned ?? unbanned) is { } player)
            return SetBanned(player, banned != null, data);
        using var server = Start(LocalServer.Options(content == "" ? null : new PackedFolder(content)) with
        {
            Address = address,
            Port = port,
            PublicAddress = host,
            DataFile = data,
            AllowsCheats = cheats,
            AllowsPretendPurchases = cheats,
            HasComputerPlayers = bots,
            SupportKey = supportKey,
            DumpFolder = dumps,
            PlayersOfAddress = neighbours,
            MegabytesOfRecordings = recordings,
            HasCircles = circles,
            Log = LogWithTime,
        });
        var url = new Uri(server.SettingsUrl);
        Console.WriteLine($"Games join with --server {url.Host}:{url.Port}. Ctrl+C ends it.");
        return WaitForTheEnd();
    }

    /// <summary>Fails while another server uses the file. No client can connect during this time.</summary>
    private static GameServer OpenPlayers(string data, string option) => File.Exists(data)
        ? GameServer.Start(LocalServer.Options() with { DataFile = data, Log = static _ => { } })
        : throw new UsageException($"--{option} needs the players: --data FILE.");

    private static int ForgetPassword(string name, string data)
    {
        using var server = OpenPlayers(data, "forget-password");
        var password = server.ForgetPassword(name)
            ?? throw new InvalidOperationException($"Nobody has joined a circle as '{name}'.");
        Console.WriteLine($"The new password of {name}: {password}");
        return 0;
    }

    private static int SetBanned(string player, bool isBanned, string data)
    {
        using var server = OpenPlayers(data, isBanned ? "ban" : "unban");
        var found = server.FindPlayers(player);
        if (found.Count == 0)
            throw new InvalidOperationException($"There is no player '{player}'.");
        if (found.Count > 1)
        {
            throw new InvalidOperationException($"Several players are called '{player}'. Give the number of one: "
                + string.Join(", ", found.Select(one => $"{one.Id} ({one.Trophies} trophies)")) + ".");
        }
        server.SetBanned(found[0].Id, isBanned);
        Console.WriteLine($"{found[0].Name}, number {found[0].Id}, {(isBanned ? "is kept out" : "may come in again")}.");
        return 0;
    }

    private static void LogWithTime(string line) =>
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}"));

    private static GameServer Start(ServerOptions options)
    {
        try
        {
            return GameServer.Start(options);
        }
        catch (Win32Exception error)
        {
            var last = options.Port + GameServer.PortCount - 1;
            throw new InvalidOperationException(
                $"The ports from {options.Port} to {last} are not all free: {error.Message}.", error);
        }
    }
}
