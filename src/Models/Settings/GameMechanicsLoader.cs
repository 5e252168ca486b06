using System.IO;
using Gloamcraft.Battle;
using Bundle = Gloamcraft.Platform.Bundle;

namespace Gloamcraft.Models;

/// <summary>
/// Brings the game mechanics into memory: from the loose files, from the application package, or from the content network in
/// the version that the settings name.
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

    /// <summary>Failed loads since the last reset, which is the caller's.</summary>
    public static int TryCount { get; set; }

    /// <summary>The version of what is loaded, or being loaded.</summary>
    public static int LoadedVersion { get; private set; }

    public static bool IsDone => GameMechanicsStatus == Status.Complete;
    public static bool HasFailed => GameMechanicsStatus == Status.Failed;

    private static string Address =>
        AssetBundleConfiguration.I?.CDNAddress + RemotePath(LoadedVersion, AssetBundleManager.Paths.GetPlatformName());

    /// <summary>Loose files serve until a server names newer records: battles there would run out of step.</summary>
    private static bool LooseFilesServe => AssetBundleManager.SimulationMode
        && !(VersionSettingsZL.Instance?.GameMechanicsVersion > AssetBundleConfiguration.I?.EmbeddedVersion);

    /// <summary>Below the address of the content network.</summary>
    public static string RemotePath(int version, string platform) =>
        FormattableString.Invariant($"Settings/GameMechanics/{version}/{platform}/{BundleName}.gzip");

    /// <summary>Names are unique in the bundle; folders need not reach it.</summary>
    public static Func<string, BaseMechanicsSettings?> RecordsOf(Bundle mechanics) =>
        path => mechanics.Load<BaseMechanicsSettings>(Path.GetFileName(path));

    /// <summary>Does nothing while a load is under way or done.</summary>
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
        else if (AssetBundleConfiguration.I is { EverythingIsEmbedded: true })
        {
            Finish(StreamingAssetsUtil.LoadFile(EmbeddedPath));
        }
        else
        {
            DownloadManager.Instance.LoadFromCacheOrDownload(Address, OnGameMechanicsFetched, LoadedVersion);
        }
    }

    /// <summary>Forgets the records and everything that was made of them.</summary>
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

    /// <summary>The providers read each record anew when it is next asked for.</summary>
    public static void ForgetRecords()
    {
        ClientSettingsProvider.Clear();
        SettingsProvider.DefaultProvider.Clear();
    }

    private static void OnGameMechanicsFetched(byte[]? compressed, object? context)
    {
        // Unloaded meanwhile, perhaps for another version.
        if (GameMechanicsStatus != Status.Started)
            return;
        var bytes = compressed == null ? null : Decompress(compressed);
        if (!Finish(bytes) && compressed != null)
            // The next try shall not meet the same bytes again.
            NCache.TryDeleteURL(Address, LoadedVersion);
    }

    private static bool Finish(byte[]? bytes)
    {
        var opened = bytes == null ? null : Bundle.Open(bytes);
        if (opened == null || opened.LoadAll<BaseMechanicsSettings>().Count == 0)
        {
            opened?.Unload(true);
            Logger.FatalError("Unable to load game mechanics");
            TryCount++;
            GameMechanicsStatus = Status.Failed;
            return false;
        }
        bundle = opened;
        SettingsAssetBundleUtilities.Source = RecordsOf(opened);
        // Whatever was read of the loose files is out of date.
        ForgetRecords();
        GameMechanicsStatus = Status.Complete;
        return true;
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
