using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>Downloads the list of all content. The first one that arrives holds for the rest of the run.</summary>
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

    /// <summary>Failed downloads since the last reset, which is the caller's.</summary>
    public static int TryCount { get; set; }

    /// <summary>None where all content came with the program.</summary>
    public static CDNManifest? Manifest { get; private set; }

    /// <summary>The version that the manifest was asked for.</summary>
    public static int? ManifestVersion { get; private set; }

    /// <summary>Does nothing while a download runs or when it is done.</summary>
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
            (Manifest, ManifestVersion, FetchStatus) = (manifest, version, Status.Complete);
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
