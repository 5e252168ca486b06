namespace Gloamcraft.Framework;

/// <summary>Says how a resource was obtained.</summary>
public enum FetchStatus
{
    NotStarted = 0,
    FromDeviceStorage = 1,
    DownloadedInFull = 2,
    Patched = 3,
    Failed = 4,
}

/// <summary>A downloadable file.</summary>
public interface IFetchableResource
{
    string Name { get; }
    FetchStatus Status { get; }
    bool IsCached { get; }

    /// <summary>The number of bytes in all fetches of this resource.</summary>
    long DownloadedBytes { get; }

    /// <summary>The progress of the current download, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>
    /// Fetches the resource and calls one of the two callbacks. When the resource is already there, the callback runs at once.
    /// </summary>
    void Fetch(Action<IFetchableResource> onSuccess, Action<IFetchableResource> onError);
}
