namespace Gloamcraft.Framework;

/// <summary>How a resource came to be on the device.</summary>
public enum FetchStatus
{
    NotStarted = 0,
    FromDeviceStorage = 1,
    DownloadedInFull = 2,
    Patched = 3,
    Failed = 4,
}

/// <summary>One item of downloadable content.</summary>
public interface IFetchableResource
{
    string Name { get; }
    FetchStatus Status { get; }
    bool IsCached { get; }

    /// <summary>Over all its fetches.</summary>
    long DownloadedBytes { get; }

    /// <summary>Of the download under way, from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>One of the two is called, at once for what is there already.</summary>
    void Fetch(Action<IFetchableResource> onSuccess, Action<IFetchableResource> onError);
}
