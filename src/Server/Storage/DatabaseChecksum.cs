using System.Linq;
using System.Security.Cryptography;

namespace Gloamcraft.Server;

/// <summary>
/// A checksum of all rows, stored in the table "seal" while no server uses the file. SQLite detects damaged pages, but not a
/// changed byte within a value. After editing the file by hand, empty that table.
/// </summary>
internal static class DatabaseChecksum
{
    public static void Put(Database database) => database.Execute(
        "CREATE TABLE IF NOT EXISTS seal (checksum BLOB NOT NULL); INSERT INTO seal VALUES ($checksum)",
        ("checksum", Checksum(database)));

    /// <summary>Checks the pages and the checksum. After a crash there is no checksum, so only the pages are checked.</summary>
    public static bool IsUnbroken(Database database) =>
        database.Read("PRAGMA integrity_check(1)", row => row.GetString(0)) is ["ok"]
        && (!Tables(database).Contains("seal")
            || database.Read("SELECT checksum FROM seal", row => row.GetFieldValue<byte[]>(0))
                .TrueForAll(checksum => checksum.SequenceEqual(Checksum(database))));

    public static void Remove(Database database) => database.Execute("DROP TABLE IF EXISTS seal");

    private static List<string> Tables(Database database) =>
        database.Read("SELECT name FROM sqlite_schema WHERE type = 'table' ORDER BY name", row => row.GetString(0));

    private static byte[] Checksum(Database database)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Add("SELECT sql FROM sqlite_schema WHERE name <> 'seal' ORDER BY name");
        foreach (var table in Tables(database).Where(name => name != "seal"))
            Add($"SELECT * FROM \"{table.Replace("\"", "\"\"")}\" NOT INDEXED");
        return hash.GetHashAndReset();

        void Add(string query) => database.Read(query, row =>
        {
            for (var column = 0; column < row.FieldCount; column++)
            {
                hash.AppendData(row.IsDBNull(column) ? [] : row.GetFieldValue<byte[]>(column));
                hash.AppendData("\n"u8);
            }
            return true;
        });
    }
}
