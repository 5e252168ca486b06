/*
 * Saves purchase parameters as one string per product, in the form "key=value|key=value", and
 * parses them back. Purchased and BackedUp are two independent sets that differ only in their key
 * prefix. A successful transaction in DirectPaymentProvider clears the product from both.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Stores the parameters of purchases until they have succeeded, by product. They survive a restart.</summary>
public sealed class TransactionRecords
{
    /// <summary>
    /// The prefixes are part of the stored keys, so changing one makes existing records
    /// unreachable.
    /// </summary>
    public static readonly TransactionRecords Purchased = new("TE_TransactionParameter_");
    public static readonly TransactionRecords BackedUp = new("TE_Backed_Up_TransactionParameter_");

    private const char KeyValueDelimiter = '=', EntriesDelimiter = '|';

    private readonly string keyPrefix;

    private TransactionRecords(string keyPrefix) => this.keyPrefix = keyPrefix;

    public bool IsSaved(string productId) => Storage.Instance.HasKey(keyPrefix + productId);

    public void Clear(string productId) => Storage.Instance.ClearKey(keyPrefix + productId);

    /// <summary>Separators inside keys and values are not escaped.</summary>
    public void Save(string productId, IReadOnlyDictionary<string, string> parameters) => Storage.Instance.StoreStringForKey(
        keyPrefix + productId,
        string.Join(EntriesDelimiter, parameters.Select(pair => pair.Key + KeyValueDelimiter + pair.Value)));

    /// <summary>Returns null when there is no record. Invalid entries are reported and skipped.</summary>
    public Dictionary<string, string>? Read(string productId)
    {
        var record = Storage.Instance.GetStringForKey(keyPrefix + productId);
        // Saving an empty dictionary stores an empty string, so it is read back as null, like a
        // missing record.
        if (string.IsNullOrWhiteSpace(record))
            return null;
        var parameters = new Dictionary<string, string>();
        foreach (var parts in record.Split(EntriesDelimiter).Select(entry => entry.Split(KeyValueDelimiter)))
        {
            if (parts.Length != 2)
            {
                NLog.FatalError(
                    $"Exception during parsing values from storage for transaction parameters. Key: {productId} Value: {record}");
            }
            // Entries with too many parts are reported but still used, while those with one part
            // are dropped. "a=1|b|c=2=3" gives a=1 and c=2 with two error reports. A repeated key
            // keeps its last value.
            if (parts is [var key, var value, ..])
                parameters[key] = value;
        }
        return parameters;
    }
}
