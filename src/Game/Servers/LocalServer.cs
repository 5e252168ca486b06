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

    /// <summary>
    /// Starts a server on free loopback ports that keeps its players in the folder, and lets the client know its address.
    /// Call it before the client starts; dispose it when the game has ended.
    /// </summary>
    public static GameServer StartForThisGame(string dataFolder, Mishaps? mishaps = null)
    {
        var server = Start(IPAddress.Loopback, 0, Path.Combine(dataFolder, DataFile), mishaps: mishaps);
        ServerAddresses.SettingsUrl = server.SettingsUrl;
        return server;
    }

    public static GameServer Start(
        IPAddress address, int port, string dataFile, string? publicAddress = null, string contentFolder = "", Mishaps? mishaps = null)
    {
        ClientProgram.RegisterContent();
        return GameServer.Start(new ServerOptions
        {
            Address = address,
            Port = port,
            PublicAddress = publicAddress,
            DataFile = dataFile,
            ContentFolder = contentFolder,
            // Of its own: the client may unload its records while the server still needs them.
            Mechanics = new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>),
            GeneralSettings = Content.Load<string>("Settings/General") ?? "{}",
            PaymentSettings = Content.Load<string>("Settings/Payments") ?? "{}",
            Mishaps = mishaps,
        });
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
