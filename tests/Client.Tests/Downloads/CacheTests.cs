using System.IO;
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class CacheTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ClientProgram.Start);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("http://host/../../../secret")]
    [InlineData("http://host/%2e%2e/%2E%2E/..%2f..%2fsecret")]
    [InlineData(@"http://host/a\..\..\..\secret")]
    [InlineData("file:///../../secret")]
    public void No_address_leads_out_of_the_cache(string url) => Assert.StartsWith(
        Path.Combine(host.DataFolder, NCache.DownloadedFilesFolderName),
        Path.GetFullPath(NCache.UrlToAbsoluteCachePath(url, 1)!));

    [Fact]
    public void Old_versions_go_of_one_file_or_of_all()
    {
        AssetBundleConfiguration.I!.CDNAddress = "http://host/";
        var (one, other) = (AssetBundleManager.Paths.GetVersionedUrl("one"), AssetBundleManager.Paths.GetVersionedUrl("other"));
        int[] versions = [5, 6, 7, 10];
        string Kept(string pattern) =>
            string.Join(' ', versions.Where(version => NCache.GetLatestVersion(pattern, version, version) != null));
        foreach (var pattern in new[] { one, other })
        {
            foreach (var version in versions)
                NCache.WriteURL([1], ContentPaths.WithVersion(pattern, version), version);
        }

        DownloadManager.DeleteOldVersions(one, 7);
        Assert.Equal(("7 10", "5 6 7 10"), (Kept(one), Kept(other)));
        DownloadManager.DeleteEntireVersion(6);
        Assert.Equal(("7 10", "6 7 10"), (Kept(one), Kept(other)));
        AssetBundleConfiguration.I.CDNAddress = "";
    }

    [Fact]
    public void Callers_of_one_address_get_their_own_contexts()
    {
        List<object?> contexts = [];
        foreach (var context in new[] { "first", "second" })
            DownloadManager.Instance.LoadFromCacheOrDownload("no address", (_, given) => contexts.Add(given), 1, context);
        SpinWait.SpinUntil(() =>
        {
            host.Step();
            return contexts.Count > 0;
        }, 10_000);
        Assert.Equal(["first", "second"], contexts);
    }
}
