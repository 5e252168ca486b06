/*
 * Writes two bundles and parses the text again: the empty one must not take the next one's paths,
 * and a path may itself contain AssetBundles.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class BundleListingTests
{
    [Fact]
    public void Bundle_list_is_read_as_written_also_after_an_empty_bundle()
    {
        using var listing = new StringWriter();
        new AssetBundleInfo("none", []).WriteToStream(listing);
        new AssetBundleInfo("two", ["a/AssetBundles/b", "c/"]).WriteToStream(listing);

        Assert.Equal(
            ["none:", "two:a/AssetBundles/b c/"],
            AssetBundleInfo.Parse(listing.ToString())
                .Select(read => $"{read.Name}:{string.Join(' ', read.TaggedPathsInEditor)}"));
    }
}
