/*
 * Stores objects under a combined key and level. It has no lock, so SettingsProvider calls it
 * while holding its gate.
 */
namespace Gloamcraft.Battle;

/// <summary>Caches one object per key and level.</summary>
public class SettingsWithLevelCache<T> where T : class
{
    private readonly Dictionary<(int Key, int Level), T> cache = new();

    public T? Get(int key, int level) => cache.GetValueOrDefault((key, level));

    /// <summary>
    /// An existing entry is replaced without an error.
    /// </summary>
    public void Add(int key, int level, T settings) => cache[(key, level)] = settings;

    public void Clear() => cache.Clear();
}
