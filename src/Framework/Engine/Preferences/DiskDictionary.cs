using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Stores pairs of texts in a file, one pair per line. Only the first separator of a line counts.</summary>
public sealed class DiskDictionary
{
    private readonly string locationOnDisk;
    private readonly string separator;
    private readonly OrderedDictionary<string, string> dictionary = [];

    public DiskDictionary(string path, string separator)
    {
        locationOnDisk = path;
        this.separator = separator;
        if (!File.Exists(path))
            return;
        foreach (var line in File.ReadLines(path))
        {
            var cut = line.IndexOf(separator, StringComparison.Ordinal);
            if (cut >= 0)
                dictionary[line[..cut]] = line[(cut + separator.Length)..];
        }
    }

    public string? GetValue(string key) => dictionary.GetValueOrDefault(key);

    public void AddNewPair(string key, string value) => dictionary.Add(key, value);

    public void AddOrOverwriteNewPair(string key, string value) => dictionary[key] = value;

    public void SaveToDisk() => File.WriteAllLines(locationOnDisk, dictionary.Select(pair => pair.Key + separator + pair.Value));
}
