using System.Globalization;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// A bundle and the paths that were packed into it. A path that ends with a slash means everything below that folder.
/// </summary>
public sealed record AssetBundleInfo(string Name, IReadOnlyList<string> TaggedPathsInEditor)
{
    private const string TaggedRoot = "/AssetBundles/";

    /// <summary>The tagged paths, converted to resource paths.</summary>
    public IEnumerable<string> Paths =>
        from path in TaggedPathsInEditor
        let root = path.IndexOf(TaggedRoot, StringComparison.Ordinal)
        where root >= 0 && path.Length > root + TaggedRoot.Length
        select path[(root + TaggedRoot.Length)..];

    /// <summary>
    /// Reads a list of bundles. Each bundle has one line with its name, one with the number of its paths, and one for each path.
    /// </summary>
    public static IEnumerable<AssetBundleInfo> Parse(string listing)
    {
        var lines = listing.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        for (var at = 0; at < lines.Length;)
        {
            var name = lines[at++];
            if (!int.TryParse(lines.ElementAtOrDefault(at++), NumberStyles.None, CultureInfo.InvariantCulture, out var count)
                || count > lines.Length - at)
            {
                throw new InvalidDataException($"The paths of the bundle '{name}' are not counted right.");
            }
            yield return new AssetBundleInfo(name, lines[at..(at += count)]);
        }
    }

    /// <summary>Writes this bundle in the format that <see cref="Parse"/> reads.</summary>
    public void WriteToStream(TextWriter listing)
    {
        listing.WriteLine(Name);
        listing.WriteLine(TaggedPathsInEditor.Count.ToString(CultureInfo.InvariantCulture));
        foreach (var path in TaggedPathsInEditor)
            listing.WriteLine(path);
    }
}
