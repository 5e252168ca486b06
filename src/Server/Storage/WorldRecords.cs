using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// A transaction's copies of the records that belong to no single player. Each is identified by its class and a key. Just change
/// a record: the transaction saves what has changed.
/// </summary>
internal sealed class WorldRecords(Transaction transaction)
{
    private readonly Dictionary<(string Kind, string Key), (object? Value, string? Stored)> copies = [];

    /// <summary>Returns the only record of its class. It is created if it does not exist.</summary>
    public T Single<T>() where T : class, new() => Find<T>("") ?? Put("", new T());

    public T? Find<T>(string key) where T : class
    {
        var kind = StoredRecord.NameOf(typeof(T));
        if (copies.TryGetValue((kind, key), out var copy))
            return (T?)copy.Value;
        var (value, stored) = Read<T>(key);
        copies[(kind, key)] = (value, stored);
        return value;
    }

    /// <summary>Returns all records of the class, sorted by key.</summary>
    public List<T> All<T>() where T : class => [.. KeysOf<T>().Select(Find<T>).OfType<T>()];

    /// <summary>
    /// Returns the same records for reading only. They are cached between transactions, because deserialising all of them is
    /// slow. Never change them.
    /// </summary>
    public List<T> AllForReading<T>() where T : class
    {
        var kind = StoredRecord.NameOf(typeof(T));
        var known = transaction.Server.KnownRecords;
        return [.. KeysOf<T>().Select(key => copies.TryGetValue((kind, key), out var copy) ? copy.Value
            : known.TryGetValue((kind, key), out var value) ? value
            : known[(kind, key)] = Read<T>(key).Value!).OfType<T>()];
    }

    /// <summary>Adds the record, or replaces the one that has the key.</summary>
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
            var text = value == null ? null : StoredRecord.Write(value);
            if (text == stored)
                continue;
            transaction.Server.KnownRecords.Remove((kind, key));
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

    private List<string> KeysOf<T>()
    {
        var kind = StoredRecord.NameOf(typeof(T));
        return [.. transaction.Database
            .Read("SELECT key FROM records WHERE kind = $kind", row => row.GetString(0), ("kind", kind))
            .Union(copies.Keys.Where(copy => copy.Kind == kind).Select(copy => copy.Key)).Order(StringComparer.Ordinal)];
    }

    private (T? Value, string? Stored) Read<T>(string key) where T : class
    {
        var stored = transaction.Database.Read(
            "SELECT value FROM records WHERE kind = $kind AND key = $key",
            row => row.GetString(0), ("kind", StoredRecord.NameOf(typeof(T))), ("key", key)).SingleOrDefault();
        return (stored == null ? null : StoredRecord.Read<T>(stored), stored);
    }

    private void Replace<T>(string key, T? record) where T : class
    {
        Find<T>(key);
        var place = (StoredRecord.NameOf(typeof(T)), key);
        copies[place] = (record, copies[place].Stored);
    }
}
