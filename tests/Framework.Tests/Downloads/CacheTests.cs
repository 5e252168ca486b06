/*
 * Tests the download cache on a TestHost with its own data folder: where NCache puts files, which
 * versions DownloadManager deletes, and how callbacks are answered. Files are either written
 * straight into the cache or fetched from a SettingsServer with scripted answers. Downloads
 * advance with the host's frames, so Await steps it until a result is there.
 */
using System.IO;
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

public sealed class CacheTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ClientProgram.Start);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The URLs climb with plain dots, percent-encoded ones and backslashes. GetFullPath resolves
    /// any dots left in the result, so that the prefix is compared with the real location.
    /// </summary>
    [Theory]
    [InlineData("http://host/../../../secret")]
    [InlineData("http://host/%2e%2e/%2E%2E/..%2f..%2fsecret")]
    [InlineData(@"http://host/a\..\..\..\secret")]
    [InlineData("file:///../../secret")]
    public void No_URL_leads_out_of_the_cache_folder(string url) => Assert.StartsWith(
        Path.Combine(host.DataFolder, NCache.DownloadedFilesFolderName),
        Path.GetFullPath(NCache.UrlToAbsoluteCachePath(url, 1)!));

    [Fact]
    public void Old_versions_can_be_deleted_for_one_file_or_for_all()
    {
        AssetBundleConfiguration.I!.CDNAddress = "http://host/";
        var one = AssetBundleManager.Paths.GetVersionedUrl("one");
        var other = AssetBundleManager.Paths.GetVersionedUrl("other");
        int[] versions = [5, 6, 7, 10];
        // With the same version as lower and upper bound, GetLatestVersion tells whether just that
        // version is cached.
        string Kept(string pattern) =>
            string.Join(' ', versions.Where(version => NCache.GetLatestVersion(pattern, version, version) != null));
        foreach (var pattern in new[] { one, other })
        {
            foreach (var version in versions)
                NCache.WriteURL([1], ContentPaths.WithVersion(pattern, version), version);
        }

        DownloadManager.DeleteOldVersions(one, 7);
        // 10 outlives the deletion of versions before 7, so versions are compared as numbers, not
        // as text.
        Assert.Equal(("7 10", "5 6 7 10"), (Kept(one), Kept(other)));
        // This goes by version for all files: 6 disappears for the other file, and the first had
        // lost it already.
        DownloadManager.DeleteEntireVersion(6);
        Assert.Equal(("7 10", "6 7 10"), (Kept(one), Kept(other)));
        AssetBundleConfiguration.I.CDNAddress = "";
    }

    [Fact]
    public void Simultaneous_requests_for_one_URL_get_their_own_contexts()
    {
        List<object?> contexts = [];
        foreach (var context in new[] { "first", "second" })
            DownloadManager.Instance.LoadFromCacheOrDownload("no address", (_, given) => contexts.Add(given), 1, context);
        // Waiting for one answer is enough, since both callbacks must come in the same step.
        SpinWait.SpinUntil(() =>
        {
            host.Step();
            return contexts.Count > 0;
        }, Hang.Limit);
        Assert.Equal(["first", "second"], contexts);
    }

    [Fact]
    public void Old_version_is_deleted_only_after_the_new_one_was_downloaded()
    {
        // The third answer must never be used: by then version 2 comes from the cache, and a
        // request would give a failure.
        using var server = new SettingsServer((503, "later"), (200, "new"), (500, "asked again"));
        var pattern = server.Url + "{0}/file";
        NCache.WriteURL([1], ContentPaths.WithVersion(pattern, 1), 1);
        string Fetch()
        {
            string? seen = null;
            // The text joins the status with version 1 if that is still cached. After the failure
            // it is, hence "Failed 1"; after the success nothing follows the space.
            DownloadManager.Instance.CacheFileAndDeleteOldVersions(
                pattern, 2, status => seen = $"{status} {NCache.GetLatestVersion(pattern, 1, 1)}");
            return Await(() => seen);
        }

        Assert.Equal(["Failed 1", "Success ", "Success "], [Fetch(), Fetch(), Fetch()]);
        Assert.Equal("new"u8.ToArray(), DownloadManager.GetFileBinaryFromCache(ContentPaths.WithVersion(pattern, 2), 2));
    }

    [Fact]
    public void File_with_its_own_cache_path_is_found_without_its_URL()
    {
        using var server = new SettingsServer((200, "face"));
        var path = DownloadManager.GetMemoryImagePath("7");
        byte[]? Load(string? url)
        {
            // The outer array tells an answer of null from no answer yet, which Await needs.
            byte[]?[]? answer = null;
            DownloadManager.Instance.LoadFromCacheOrDownload(url, (bytes, _) => answer = [bytes], 0, pathToCache: path);
            return Await(() => answer)[0];
        }

        Assert.Null(Load(null));
        Load(server.Url);
        // The download is stored under the given path only, not under its URL as well.
        Assert.Equal((true, false), (DownloadManager.IsUrlImagePresentInMemory(path), NCache.IsCachedURL(server.Url, 0)));
        Assert.Equal("face"u8.ToArray(), Load(null));
    }

    [Fact]
    public void Invalid_bundle_is_removed_from_the_cache_and_a_valid_one_is_named_by_its_URL()
    {
        const string Address = "http://host/bundle";
        Bundle? Load(byte[] kept)
        {
            Bundle? loaded = null;
            NCache.WriteURL(kept, Address, 3);
            // The file is already in the cache, so the callback runs before the call returns and
            // no frame is needed.
            DownloadManager.Instance.LoadFromCacheOrDownloadBundle(Address, bundle => loaded = bundle, 3);
            return loaded;
        }

        host.Expect("cannot be read");
        Assert.Null(Load("<html>Please log in</html>"u8.ToArray()));
        Assert.False(NCache.IsCachedURL(Address, 3));
        var bundle = Load(BundleWriter.Write([("Words.txt", "hello"u8.ToArray())]))!;
        Assert.Equal((Address, "hello"), (bundle.Name, bundle.Load<string>("Words")));
    }

    /// <summary>
    /// Each text is written as its length in UTF-8 bytes and then the bytes: "a/é" has three
    /// characters but four bytes, 61 2F C3 A9. Null is written as length 0.
    /// </summary>
    [Theory]
    [InlineData("a/é", "art", "04612FC3A903617274")]
    [InlineData("a", null, "016100")]
    [InlineData(null, null, "0000")]
    public void Asset_source_survives_serialisation(string? path, string? bundle, string bytes)
    {
        var source = new AssetSource(path, bundle);
        var stream = new MemoryStream();
        new BinaryWriter(stream).WriteAssetSource(source);
        stream.Position = 0;

        Assert.Equal(bytes, Convert.ToHexString(stream.ToArray()));
        // A set keeps one of two elements only if both their hash codes and their values are
        // equal.
        Assert.Single(new HashSet<AssetSource> { source, new BinaryReader(stream).ReadAssetSource() });
        Assert.NotEqual(source, source with { BundleName = "other" });
    }

    /// <summary>
    /// Steps the host until find returns something, and fails when patience runs out. It calls find
    /// once more for the result, so find must be repeatable.
    /// </summary>
    private T Await<T>(Func<T?> find) where T : class
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.Step();
            return find() != null;
        }, ScriptedPeer.Patience));
        return find()!;
    }
}
