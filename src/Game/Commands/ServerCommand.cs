using System.ComponentModel;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net.Sockets;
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
        + " [--ban PLAYER] [--unban PLAYER] [--delete PLAYER]";
    public override string Summary => "Runs only the server, without a window. Games connect to it with --server HOST:PORT.";

    public override string Details => """
        Network:
          --port N           Port for clients (4700). The server uses the TCP ports N to N+5, and the UDP port N+3.
          --address IP       IPv4 address to listen on (127.0.0.1, which only this machine can reach). Use 0.0.0.0 for all.
          --public HOST      Host name or IPv4 address that is sent to clients, if they connect through NAT or a proxy.
          --neighbours N     Players per IP address (32). More are slowed down or refused. Increase it for schools and proxies.

        Data:
          --data FILE        The database (SQLite). Without it, all data is lost when the server stops.
          --recordings MB    Maximum disk space for replays (1000). Above it, the player who uses the most loses the oldest.
          --dumps FOLDER     Stores reports of battles whose clients disagreed (desync), for debugging.
          --content FOLDER   Serves content updates that "game pack" has created. Clients download the newest version.

        Features:
          --bots             Adds sixty computer players and four guilds to the database. They cannot be removed.
          --cheats           Allows all players to use the debug menu, cheats and free purchases.
          --no-circle        Disables the Lantern Circle, in which players find friends. Earlier members can still sign in.
          --support-key KEY  Enables support tickets. Clients get the key, and whoever has it can read all tickets.

        Administration (stop the server first; each of these needs --data, and exits when it is done):
          --ban PLAYER       Bans a player, given by name or player id. The server's log contains both.
          --unban PLAYER     Removes the ban.
          --delete PLAYER    Deletes a player and all that the server keeps of him. This cannot be undone.
          --forget-password NAME
                             Sets and prints a new password for this member of the Lantern Circle.

        Backup: Stop the server, and copy the database file.
        Restore: Stop the server, replace the database file by the copy, and delete FILE-wal if it exists.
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
        var banned = arguments.Option("ban");
        var unbanned = arguments.Option("unban");
        var deleted = arguments.Option("delete");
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
        if (banned != null)
            return Change(banned, "ban", data, static (server, id) => server.SetBanned(id, true), "is banned");
        if (unbanned != null)
            return Change(unbanned, "unban", data, static (server, id) => server.SetBanned(id, false), "is no longer banned");
        if (deleted != null)
            return Change(deleted, "delete", data, Delete, "is deleted");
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
        Console.WriteLine($"The server is running. Connect with: game --server {url.Host}:{url.Port}. Press Ctrl+C to stop it.");
        return WaitForTheEnd();
    }

    /// <summary>
    /// Fails while another server uses the file. No client can connect during this time. The usual server may have newer content,
    /// and continues its battles later.
    /// </summary>
    private static GameServer OpenPlayers(string data, string option) => File.Exists(data)
        ? GameServer.Start(LocalServer.Options() with { DataFile = data, KeepsObsoleteBattles = true, Log = static _ => { } })
        : throw new UsageException($"--{option} needs the database: --data FILE.");

    private static int ForgetPassword(string name, string data)
    {
        using var server = OpenPlayers(data, "forget-password");
        var password = server.ForgetPassword(name)
            ?? throw new InvalidOperationException($"There is no member of the Lantern Circle called '{name}'.");
        Console.WriteLine($"The new password of {name}: {password}");
        return 0;
    }

    private static int Change(string player, string option, string data, Action<GameServer, long> change, string result)
    {
        using var server = OpenPlayers(data, option);
        var found = server.FindPlayers(player);
        if (found.Count == 0)
            throw new InvalidOperationException($"There is no player '{player}'.");
        if (found.Count > 1)
        {
            throw new InvalidOperationException($"Several players are called '{player}'. Use the player id instead: "
                + string.Join(", ", found.Select(one => $"{one.Id} ({one.Trophies} trophies)")) + ".");
        }
        change(server, found[0].Id);
        Console.WriteLine($"{found[0].Name} (player id {found[0].Id}) {result}.");
        return 0;
    }

    private static void Delete(GameServer server, long player)
    {
        if (!server.DeletePlayer(player))
            throw new InvalidOperationException("The player is in a battle. Start the server, and try again after the battle.");
    }

    private static void LogWithTime(string line) =>
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}"));

    private static GameServer Start(ServerOptions options)
    {
        try
        {
            return GameServer.Start(options);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressNotAvailable)
        {
            throw new UsageException(
                $"This machine does not have the address {options.Address}. Use 0.0.0.0 to listen on all that it has.");
        }
        catch (Win32Exception error)
        {
            var last = options.Port + GameServer.PortCount - 1;
            throw new InvalidOperationException(
                $"A port from {options.Port} to {last} is already in use: {error.Message}.", error);
        }
    }
}
