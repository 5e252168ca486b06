using System.IO;
using Gloamcraft.Battle;
using Bundle = Gloamcraft.Platform.Bundle;

namespace Gloamcraft.Models;

/// <summary>
/// Loads the game mechanics from loose files, from the application package, or from the content server in the version that
/// the settings specify.
/// </summary>
public static class GameMechanicsLoader
{
    public const string BundleName = "game_mechanics";
    public const string EmbeddedPath = "Settings/" + BundleName;

    private static readonly NLogger Logger = new("GameMechanics");
    private static Bundle? bundle;

    public enum Status
    {
        NotStarted = 0,
        Started = 1,
        Failed = 2,
        Complete = 3,
    }

    public static Status GameMechanicsStatus { get; set; }

    /// <summary>The number of failed loads since the last reset. The caller resets it.</summary>
    public static int TryCount { get; set; }

    /// <summary>The version that is loaded or being loaded.</summary>
    public static int LoadedVersion { get; private set; }

    public static bool IsDone => GameMechanicsStatus == Status.Complete;
    public static bool HasFailed => GameMechanicsStatus == Status.Failed;

    private static string Address =>
        AssetBundleConfiguration.I?.CDNAddress + RemotePath(LoadedVersion, AssetBundleManager.Paths.GetPlatformName());

    /// <summary>
    /// The installed records are used until a server requires newer ones. With the older ones, battles would get out of sync.
    /// </summary>
    private static bool InstalledRecordsServe =>
        !(VersionSettingsZL.Instance?.GameMechanicsVersion > AssetBundleConfiguration.I?.EmbeddedVersion);

    private static bool LooseFilesServe => AssetBundleManager.SimulationMode && InstalledRecordsServe;

    /// <summary>Relative to the address of the content server.</summary>
    public static string RemotePath(int version, string platform) =>
        FormattableString.Invariant($"Settings/GameMechanics/{version}/{platform}/{BundleName}.gzip");

    /// <summary>File names are unique in the bundle, so the folders of the path can be ignored.</summary>
    public static Func<string, BaseMechanicsSettings?> RecordsOf(Bundle mechanics) =>
        path => mechanics.Load<BaseMechanicsSettings>(Path.GetFileName(path));

    /// <summary>Has no effect while a load is in progress or complete.</summary>
    public static void Fetch()
    {
        if (GameMechanicsStatus is Status.Started or Status.Complete)
            return;
        GameMechanicsStatus = Status.Started;
        LoadedVersion = VersionSettingsZL.Instance?.GameMechanicsVersion ?? 0;
        if (LooseFilesServe)
        {
            SettingsAssetBundleUtilities.Source = Platform.Content.Load<BaseMechanicsSettings>;
            GameMechanicsStatus = Status.Complete;
        }
        else if (AssetBundleConfiguration.I is { EverythingIsEmbedded: true } && InstalledRecordsServe)
        {
            Finish(StreamingAssetsUtil.LoadFile(EmbeddedPath));
        }
        else
        {
            DownloadManager.Instance.LoadFromCacheOrDownload(Address, OnGameMechanicsFetched, LoadedVersion, LoadedVersion);
        }
    }

    /// <summary>Drops the records and everything that was created from them.</summary>
    public static void UnloadMechanics()
    {
        if (LooseFilesServe)
            return;
        bundle?.Unload(true);
        bundle = null;
        SettingsAssetBundleUtilities.Source = null;
        ForgetRecords();
        GameMechanicsStatus = Status.NotStarted;
        TryCount = 0;
    }

    /// <summary>Clears the caches of the providers, so that each record is read again on its next use.</summary>
    public static void ForgetRecords()
    {
        ClientSettingsProvider.Clear();
        SettingsProvider.DefaultProvider.Clear();
    }

    private static void OnGameMechanicsFetched(byte[]? compressed, object? version)
    {
        // The mechanics may have been unloaded meanwhile, perhaps to load another version.
        if (GameMechanicsStatus != Status.Started || !LoadedVersion.Equals(version))
            return;
        if (compressed == null)
        {
            // This is not logged as an error, because players without a connection would send a crash report for each attempt.
            Fail();
        }
        else if (!Finish(Decompress(compressed)))
        {
            // The invalid download is deleted from the cache, so that the next attempt fetches it again.
            NCache.TryDeleteURL(Address, LoadedVersion);
        }
    }

    private static bool Finish(byte[]? bytes)
    {
        var opened = bytes == null ? null : Bundle.Open(bytes);
        if (opened == null || opened.LoadAll<BaseMechanicsSettings>().Count == 0)
        {
            opened?.Unload(true);
            Logger.FatalError("Unable to load game mechanics");
            Fail();
            return false;
        }
        bundle = opened;
        SettingsAssetBundleUtilities.Source = RecordsOf(opened);
        // Records that were read from loose files are out of date now.
        ForgetRecords();
        GameMechanicsStatus = Status.Complete;
        return true;
    }

    private static void Fail()
    {
        TryCount++;
        GameMechanicsStatus = Status.Failed;
    }

    private static byte[]? Decompress(byte[] compressed)
    {
        try
        {
            return BundleWriter.Decompress(compressed);
        }
        catch (InvalidDataException error)
        {
            EngineLog.Warning($"The game mechanics do not unzip: {error.Message}");
            return null;
        }
    }
}
