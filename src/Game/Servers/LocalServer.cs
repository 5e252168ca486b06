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

/// <summary>The server with this program's content. It runs inside the game or as a separate process for several games.</summary>
internal static class LocalServer
{
    private const string DataFile = "server.db";
    private const int SupportKeyLength = 19;

    /// <summary>
    /// The word of the friend circle to which the computer players of the built-in server belong. On a shared server it is
    /// not used, because all strangers would become friends through it.
    /// </summary>
    private const string ProposedWord = "lantern light";

    /// <summary>The options for a server with the program's records and settings.</summary>
    /// <param name="packed">The content for download. Its newest version is then also used in battles.</param>
    public static ServerOptions Options(PackedFolder? packed = null)
    {
        ClientProgram.RegisterContent();
        if (!Content.Exists("Settings/General"))
            throw new InvalidOperationException("The folder 'content' is missing beside the program.");
        var version = packed?.Versions is [.., var newest] ? newest : (int?)null;
        return new ServerOptions
        {
            // The server has its own provider, because the client may unload its records while the server still needs them.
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
    /// The options for the built-in server. It uses free ports on the loopback address, stores its players in the folder and
    /// uses the game's clock.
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
            NotSaved = DataErrors.ReportUnsaved,
        };

    /// <summary>
    /// Starts a server and passes its address to the client. Call this before the client starts, and dispose of the server
    /// when the game has ended.
    /// </summary>
    public static GameServer StartForThisGame(ServerOptions options)
    {
        var server = GameServer.Start(options);
        ServerAddresses.SettingsUrl = server.SettingsUrl;
        ServerAddresses.IsServerInside = true;
        return server;
    }

    /// <summary>Converts "HOST:PORT" into the address of the settings of an external server.</summary>
    public static string SettingsUrl(string hostAndPort)
    {
        if (!hostAndPort.Contains(':') || !Uri.TryCreate($"http://{hostAndPort}/settings", UriKind.Absolute, out var url)
            || url.Port <= 0)
        {
            throw new UsageException($"--server needs HOST:PORT, not '{hostAndPort}'.");
        }
        // The server on this machine listens on the loopback IP address and not under the name "localhost".
        return url.Host == "localhost"
            ? new UriBuilder(url) { Host = IPAddress.Loopback.ToString() }.Uri.ToString()
            : url.ToString();
    }

    /// <summary>Returns the settings document of the program with the available versions and languages.</summary>
    private static string GeneralSettings(int? packedVersion)
    {
        var document = JsonNode.Parse(Content.Load<string>("Settings/General")!)!;
        var versions = document["Versions"]!;
        versions["Latest"] = VersionSettingsZL.ProgramVersion;
        versions["Localization"] = ServedFiles.VocabularyVersion;
        var content = packedVersion ?? AssetBundleConfiguration.I!.EmbeddedVersion;
        versions["AssetBundlesVersion"] = content;
        versions["GameMechanicsVersion"] = content;
        document["OptionalModules"]!["AvailableLanguages"] = JsonSerializer.SerializeToNode(ServedFiles.Languages);
        return document.ToJsonString();
    }
}
