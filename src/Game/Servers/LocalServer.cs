using System.IO;
using System.Net;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>The stand-in server with this program's content: inside the game, or alone for several games.</summary>
internal static class LocalServer
{
    private const string DataFile = "server.db";

    /// <summary>A server with the program's records and settings.</summary>
    public static ServerOptions Options()
    {
        ClientProgram.RegisterContent();
        if (!Content.Exists("Settings/General"))
            throw new InvalidOperationException("The folder 'content' is missing beside the program.");
        return new ServerOptions
        {
            // Of its own: the client may unload its records while the server still needs them.
            Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
            GeneralSettings = Content.Load<string>("Settings/General") ?? "{}",
            PaymentSettings = Content.Load<string>("Settings/Payments") ?? "{}",
        };
    }

    /// <summary>The game's own server: on free loopback ports, with its players in the folder.</summary>
    public static ServerOptions OptionsForThisGame(string dataFolder) =>
        Options() with { DataFile = Path.Combine(dataFolder, DataFile), AllowsPretendPurchases = true };

    /// <summary>
    /// Starts a server and lets the client know its address. Call it before the client starts; dispose it when the game has ended.
    /// </summary>
    public static GameServer StartForThisGame(ServerOptions options)
    {
        var server = GameServer.Start(options);
        ServerAddresses.SettingsUrl = server.SettingsUrl;
        return server;
    }

    /// <summary>The address of the settings of a server that somebody else runs, out of "HOST:PORT".</summary>
    public static string SettingsUrl(string hostAndPort)
    {
        if (!hostAndPort.Contains(':') || !Uri.TryCreate($"http://{hostAndPort}/settings", UriKind.Absolute, out var url) || url.Port <= 0)
            throw new UsageException($"--server needs HOST:PORT, not '{hostAndPort}'.");
        // A server on this machine answers to the name by which it listens.
        return url.Host == "localhost" ? new UriBuilder(url) { Host = IPAddress.Loopback.ToString() }.Uri.ToString() : url.ToString();
    }
}
