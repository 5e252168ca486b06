using System.IO;
using System.Net;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game;

/// <summary>The stand-in server with this program's content: inside the game, or alone for several games.</summary>
internal static class LocalServer
{
    private const string DataFile = "server.db";
    private const int SupportKeyLength = 19;

    /// <summary>Only this game's own player meets computer players by it: elsewhere all strangers would be friends.</summary>
    private const string ProposedWord = "lantern light";

    /// <summary>A server with the program's records and settings.</summary>
    /// <param name="packed">Content to hand out. Its newest version then holds, in battles too.</param>
    public static ServerOptions Options(PackedFolder? packed = null)
    {
        ClientProgram.RegisterContent();
        if (!Content.Exists("Settings/General"))
            throw new InvalidOperationException("The folder 'content' is missing beside the program.");
        var version = packed?.Versions is [.., var newest] ? newest : (int?)null;
        return new ServerOptions
        {
            // Of its own: the client may unload its records while the server still needs them.
            Mechanics = new ResourceSettingsProvider(
                version == null
                    ? Content.Load<BaseMechanicsSettings>
                    : GameMechanicsLoader.RecordsOf(packed!.OpenMechanics(version.Value))),
            ContentFolder = packed?.Root ?? "",
            LooseContent = ServedFiles.Read,
            Texts = ServedFiles.ReadTexts(),
            GeneralSettings = GeneralSettings(version),
            PaymentSettings = Content.Load<string>("Settings/Payments") ?? "{}",
        };
    }

    /// <summary>
    /// The game's own server: on free loopback ports, with its players in the folder, and by the game's own clock.
    /// </summary>
    public static ServerOptions OptionsForThisGame(string dataFolder, PackedFolder? packed = null) =>
        Options(packed) with
        {
            DataFile = Path.Combine(dataFolder, DataFile),
            Time = MonotonicTime.Instance,
            AllowsPretendPurchases = true,
            HasComputerPlayers = true,
            ProposedWord = ProposedWord,
            SupportKey = RandomNumberGenerator.GetHexString(SupportKeyLength),
            NotSaved = DataTroubles.TellUnsaved,
        };

    /// <summary>
    /// Starts a server and lets the client know its address.
    /// Call it before the client starts; dispose it when the game has ended.
    /// </summary>
    public static GameServer StartForThisGame(ServerOptions options)
    {
        var server = GameServer.Start(options);
        (ServerAddresses.SettingsUrl, ServerAddresses.IsServerInside) = (server.SettingsUrl, true);
        return server;
    }

    /// <summary>The address of the settings of a server that somebody else runs, out of "HOST:PORT".</summary>
    public static string SettingsUrl(string hostAndPort)
    {
        if (!hostAndPort.Contains(':') || !Uri.TryCreate($"http://{hostAndPort}/settings", UriKind.Absolute, out var url)
            || url.Port <= 0)
        {
            throw new UsageException($"--server needs HOST:PORT, not '{hostAndPort}'.");
        }
        // A server on this machine answers to the name by which it listens.
        return url.Host == "localhost"
            ? new UriBuilder(url) { Host = IPAddress.Loopback.ToString() }.Uri.ToString()
            : url.ToString();
    }

    /// <summary>The program's document, with the versions and languages that there are.</summary>
    private static string GeneralSettings(int? packedVersion)
    {
        var document = JsonNode.Parse(Content.Load<string>("Settings/General")!)!;
        var versions = document["Versions"]!;
        versions["Localization"] = ServedFiles.VocabularyVersion;
        var content = packedVersion ?? AssetBundleConfiguration.I!.EmbeddedVersion;
        (versions["AssetBundlesVersion"], versions["GameMechanicsVersion"]) = (content, content);
        document["OptionalModules"]!["AvailableLanguages"] = JsonSerializer.SerializeToNode(ServedFiles.Languages);
        return document.ToJsonString();
    }
}
