/*
 * Brings one named file to the version in ContentPaths.Version and reports the outcome through one
 * of two callbacks. Fetch ends at once for an embedded file, or when the manifest has no entry for
 * the name. Otherwise it applies a patch to an older cached version, or has
 * ThreadedDownloadManager load the whole file. A patch that cannot be applied leads on to the full
 * download. The local function End records the result, and subclasses choose the manifest list and
 * say whether the file is sent compressed.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Provides the current version of a file in the cheapest way: from the program's package, from the cache, by a patch to an older
/// version, or by a full download.
/// </summary>
public abstract class FetchableResource(string name, ContentPaths paths) : IFetchableResource
{
    /// <summary>
    /// Set only by a full download and cleared by End, so Progress reads 0 while a patch is being
    /// fetched.
    /// </summary>
    private ThreadedDownloadHandler? download;

    public string Name => name;
    public FetchStatus Status { get; private set; }
    public long DownloadedBytes { get; private set; }
    public bool IsCached => paths.IsCachedOrEmbedded(name);
    public float Progress => download?.Progress ?? 0f;

    /// <summary>Whether a download whose checksum differs from the manifest is rejected.</summary>
    public bool EnableCRCCheck { get; set; }

    /// <summary>Whether a patched file must match the manifest's checksum. If it doesn't, the whole file is downloaded.</summary>
    protected virtual bool ChecksPatches => true;

    /// <summary>
    /// Still contains {0}, because the same pattern serves for the old version, the new version and
    /// the patch.
    /// </summary>
    private string Pattern => paths.GetVersionedUrl(name);

    public void Fetch(Action<IFetchableResource> onSuccess, Action<IFetchableResource> onError)
    {
        void End(FetchStatus status)
        {
            // The state is final before the callback runs, so the callback can read Status.
            Status = status;
            download = null;
            (status == FetchStatus.Failed ? onError : onSuccess)(this);
        }

        // Comes before the manifest lookup, so embedded files work without a manifest.
        if (paths.IsEmbedded(name))
        {
            End(FetchStatus.FromDeviceStorage);
        }
        else if (CdnManifestFetcher.Manifest is not { } manifest
            || ListIn(manifest).Find(data => data.BundleName == name) is not { } entry)
        {
            End(FetchStatus.Failed);
        }
        else if (!paths.IsInCache(name) && PatchesAtHand(entry) is [var newest, ..])
        {
            DownloadAndApplyPatch(entry, newest, End);
        }
        else
        {
            DownloadInFull(entry, End);
        }
    }

    /// <summary>Returns the address of a patch. Patches are stored in the folder of the new version.</summary>
    public static string PatchOf(string pattern, int oldVersion, int newVersion) =>
        ContentPaths.WithVersion(FormattableString.Invariant($"{pattern}-{oldVersion}-{newVersion}.patch"), newVersion);

    protected abstract List<CDNManifest.Data> ListIn(CDNManifest manifest);

    protected abstract bool IsSentCompressed(CDNManifest.Data entry);

    /// <summary>
    /// Keeps the patches whose old file is in the cache, highest version first. With patches from
    /// 3, 5 and 7 and only 3 and 5 cached, Fetch takes the one from 5.
    /// </summary>
    private List<CDNManifest.PatchVersion> PatchesAtHand(CDNManifest.Data entry) =>
        [.. entry.AvailablePatchVersions.Where(patch => File.Exists(FileOf(patch.version))).OrderByDescending(patch =>
            patch.version)];

    private string FileOf(int version) =>
        NCache.UrlToAbsoluteCachePath(ContentPaths.WithVersion(Pattern, version), version) ?? "";

    private void DownloadInFull(CDNManifest.Data entry, Action<FetchStatus> end) =>
        download = ThreadedDownloadManager.Instance.Download(
            Pattern, ContentPaths.Version, IsSentCompressed(entry), entry.CRC, EnableCRCCheck, (succeeded, bytes) =>
            {
                // Counts failed transfers too, and adds to the bytes of a patch that was fetched
                // before.
                DownloadedBytes += bytes;
                end(succeeded ? FetchStatus.DownloadedInFull : FetchStatus.Failed);
            });

    /// <summary>
    /// From version 5 to 7, the address is the pattern plus -5-7.patch, with 7 in place of {0}. A
    /// null request means the transfer failed or was stopped, which ends the fetch. Only a patch
    /// that arrived but doesn't apply falls back to the full download.
    /// </summary>
    private void DownloadAndApplyPatch(CDNManifest.Data entry, CDNManifest.PatchVersion patch, Action<FetchStatus> end) =>
        DownloadManager.Instance.AddRequest(PatchOf(Pattern, patch.version, ContentPaths.Version), (_, request) =>
        {
            DownloadedBytes += request?.Body.Length ?? 0;
            if (request == null)
                end(FetchStatus.Failed);
            else if (TryApply(request.Body, patch, entry.CRC))
                end(FetchStatus.Patched);
            else
                DownloadInFull(entry, end);
        });

    private bool TryApply(byte[] body, CDNManifest.PatchVersion patch, int crc)
    {
        try
        {
            // Until Commit, the result has only its temporary name, and an exception below removes
            // it.
            using var file = new PendingFile(FileOf(ContentPaths.Version));
            using (var origin = File.OpenRead(FileOf(patch.version)))
            {
                // The patch has its own contents type, independent of how the full file is sent.
                Delta.ApplyToFile(
                    origin, patch.type == CDNManifest.ContentsType.Deflate ? BundleWriter.Decompress(body) : body, file.Stream);
            }

            // A manifest checksum of 0 turns the comparison off. The exception is caught below and
            // becomes a return value of false.
            if (ChecksPatches && crc != 0 && file.Crc() != crc)
                throw new InvalidDataException("the result does not match the manifest");
            file.Commit();
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The patch of {name} cannot be applied: {error.Message}");
            return false;
        }
        // The older file was the base of the patch, so it may go only after the commit. After a
        // failure it stays.
        DownloadManager.DeleteOldVersions(Pattern, ContentPaths.Version);
        return true;
    }
}

public sealed class FetchableAssetBundle(string name) : FetchableResource(name, AssetBundleManager.Paths)
{
    protected override List<CDNManifest.Data> ListIn(CDNManifest manifest) => manifest.BundleData;

    protected override bool IsSentCompressed(CDNManifest.Data entry) => entry.ContentsType == CDNManifest.ContentsType.Deflate;
}

public sealed class FetchableRawFile(string path) : FetchableResource(path, AssetBundleManager.RawPaths)
{
    /// <summary>Manifests have reliable checksums only for bundles.</summary>
    protected override bool ChecksPatches => false;

    protected override List<CDNManifest.Data> ListIn(CDNManifest manifest) => manifest.RawData;

    protected override bool IsSentCompressed(CDNManifest.Data entry) => false;
}
