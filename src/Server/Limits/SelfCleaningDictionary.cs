using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// Remembers how much each client has used, for as long as that matters. Unused entries are removed when the number has doubled
/// since the last time, so that many clients don't make each new one slow.
/// </summary>
/// <param name="isUnused">Whether an entry equals a new one.</param>
internal sealed class SelfCleaningDictionary<TKey, TValue>(Func<TValue, bool> isUnused)
    where TKey : notnull
{
    private const int SmallestLimit = 1000;

    private readonly Dictionary<TKey, TValue> entries = [];
    private int limit = SmallestLimit;

    public IEnumerable<TValue> Values => entries.Values;

    public TValue GetOrAdd(TKey key, Func<TKey, TValue> create)
    {
        if (entries.TryGetValue(key, out var known))
            return known;
        if (entries.Count >= limit)
        {
            foreach (var (unused, _) in entries.Where(entry => isUnused(entry.Value)).ToList())
                entries.Remove(unused);
            limit = Math.Max(SmallestLimit, 2 * entries.Count);
        }
        return entries[key] = create(key);
    }
}
