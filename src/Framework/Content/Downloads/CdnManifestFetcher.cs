using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>Downloads the content manifest. The first manifest that arrives is used until the program ends.</summary>
public static class CdnManifestFetcher
{
    public enum Status
    {
        NotStarted = 0,
        Started = 1,
        Failed = 2,
        Complete = 3,
    }

    public static Status FetchStatus { get; private set; }
    public static bool IsDone => FetchStatus == Status.Complete;
    public static bool HasFailed => FetchStatus == Status.Failed;

    /// <summary>The number of failed downloads. The caller resets it.</summary>
    public static int TryCount { get; set; }

    /// <summary>Null when all content is shipped with the program.</summary>
    public static CDNManifest? Manifest { get; private set; }

    /// <summary>The content version for which the manifest was requested.</summary>
    public static int? ManifestVersion { get; private set; }

    /// <summary>Downloads the manifest. It does nothing while a download runs or after it has succeeded.</summary>
    public static void Fetch(Action onDone)
    {
        if (FetchStatus is Status.Started or Status.Complete)
            return;
        if (AssetBundleManager.SimulationMode || AssetBundleConfiguration.I is { EverythingIsEmbedded: true })
        {
            FetchStatus = Status.Complete;
            onDone();
            return;
        }
        FetchStatus = Status.Started;
        var version = VersionSettings.Instance.AssetBundlesVersion;
        DownloadManager.Instance.AddRequest(AssetBundleManager.Paths.GetManifestUrl(version), (_, request) =>
        {
            if (Read(request) is not { } manifest)
            {
                TryCount++;
                FetchStatus = Status.Failed;
                return;
            }
            Manifest = manifest;
            ManifestVersion = version;
            FetchStatus = Status.Complete;
            onDone();
        });
    }

    private static CDNManifest? Read(WebRequest? request)
    {
        try
        {
            return request == null ? null : CDNManifest.Parse(request.Text);
        }
        catch (JsonException error)
        {
            EngineLog.Warning($"The manifest cannot be read: {error.Message}");
            return null;
        }
    }
}
