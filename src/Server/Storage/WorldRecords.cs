using System.Linq;
using System.Text.Json;

namespace Gloamcraft.Server;

/// <summary>
/// A transaction's copies of what belongs to no single player. Records are classes as a player's are, found by class and key.
/// Just change them: the transaction saves what differs.
/// </summary>
internal sealed class WorldRecords(Transaction transaction)
{
    private readonly Dictionary<(string Kind, string Key), (object? Value, string? Stored)> copies = [];

    /// <summary>The one record of its class, which is new until somebody has changed it.</summary>
    public T Single<T>() where T : class, new() => Find<T>("") ?? Put("", new T());

    public T? Find<T>(string key) where T : class
    {
        var kind = StoredForm.NameOf(typeof(T));
        if (copies.TryGetValue((kind, key), out var copy))
            return (T?)copy.Value;
        var stored = transaction.Database.Read(
            "SELECT value FROM records WHERE kind = $kind AND key = $key",
            row => row.GetString(0), ("kind", kind), ("key", key)).SingleOrDefault();
        var value = stored == null ? null : JsonSerializer.Deserialize<T>(stored, StoredForm.Json);
        copies[(kind, key)] = (value, stored);
        return value;
    }

    /// <summary>In the order of their keys.</summary>
    public List<T> All<T>() where T : class
    {
        var kind = StoredForm.NameOf(typeof(T));
        var stored =
            transaction.Database.Read("SELECT key FROM records WHERE kind = $kind", row => row.GetString(0), ("kind", kind));
        var keys = stored.Union(copies.Keys.Where(copy => copy.Kind == kind).Select(copy => copy.Key))
            .Order(StringComparer.Ordinal).ToList();
        return [.. keys.Select(Find<T>).OfType<T>()];
    }

    /// <summary>Takes the place of any that had the key.</summary>
    public T Put<T>(string key, T record) where T : class
    {
        Replace(key, record);
        return record;
    }

    public void Remove<T>(string key) where T : class => Replace<T>(key, null);

    internal void Save()
    {
        foreach (var ((kind, key), (value, stored)) in copies)
        {
            var text = value == null ? null : JsonSerializer.Serialize(value, StoredForm.Json);
            if (text == stored)
                continue;
            if (text == null)
            {
                transaction.Database.Execute(
                    "DELETE FROM records WHERE kind = $kind AND key = $key", ("kind", kind), ("key", key));
            }
            else
            {
                transaction.Database.Execute(
                    "REPLACE INTO records VALUES ($kind, $key, $value)", ("kind", kind), ("key", key), ("value", text));
            }
        }
    }

    private void Replace<T>(string key, T? record) where T : class
    {
        Find<T>(key);
        var place = (StoredForm.NameOf(typeof(T)), key);
        copies[place] = (record, copies[place].Stored);
    }
}
