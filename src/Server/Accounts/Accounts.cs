using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed record Account(long Id, long Registered, string Language, bool IsBanned);

/// <summary>
/// Who may log in. An account belongs to one or more identities, and to those who hold one of its proofs. Only hashes of
/// proofs are kept.
/// </summary>
internal sealed class Accounts(Database database)
{
    /// <summary>The account of an identity, whoever claims it.</summary>
    public Account? Find(SocialNetworkLoginInfo identity)
    {
        if (identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            return long.TryParse(identity.snId, NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? Find(id) : null;
        return Read("SELECT a.* FROM accounts a JOIN identities i ON i.account = a.id WHERE i.type = $type AND i.name = $name",
            ("type", (int)identity.snType), ("name", identity.snId));
    }

    public Account? Find(long id) => Read("SELECT * FROM accounts WHERE id = $id", ("id", id));

    /// <summary>Whether the identity comes with its own proof.</summary>
    public bool IsProven(SocialNetworkLoginInfo identity, long account)
    {
        byte[] proof = Hash(identity.validationData);
        var known = identity.snType == SocialNetworkType.VORHALE_LOGIN_ID
            ? database.Read("SELECT proof FROM proofs WHERE account = $account", Blob, ("account", account))
            : database.Read("SELECT proof FROM identities WHERE type = $type AND name = $name", Blob,
                ("type", (int)identity.snType), ("name", identity.snId));
        return known.Any(one => CryptographicOperations.FixedTimeEquals(one, proof));
    }

    public Account Register(SocialNetworkLoginInfo identity, string language, long now) => database.Together(() =>
    {
        long id = database.Insert("INSERT INTO accounts (registered, language) VALUES ($now, $language)", ("now", now), ("language", language));
        Link(identity, id);
        return new Account(id, now, language, false);
    });

    public void Link(SocialNetworkLoginInfo identity, long account) => database.Execute(
        "INSERT INTO identities (type, name, proof, account) VALUES ($type, $name, $proof, $account)",
        ("type", (int)identity.snType), ("name", identity.snId), ("proof", Hash(identity.validationData)), ("account", account));

    /// <summary>Returns whether there was such a link.</summary>
    public bool Unlink(SocialNetworkType type, long account) => database.Execute(
        "DELETE FROM identities WHERE type = $type AND account = $account", ("type", (int)type), ("account", account)) > 0;

    /// <summary>The identities of an account, without their proofs.</summary>
    public List<SocialNetworkLoginInfo> IdentitiesOf(long account) => database.Read(
        "SELECT type, name FROM identities WHERE account = $account",
        row => new SocialNetworkLoginInfo { snType = (SocialNetworkType)row.GetInt32(0), snId = row.GetString(1) }, ("account", account));

    /// <summary>With this the client logs in the next time, on whatever device it is.</summary>
    public byte[] IssueProof(long account)
    {
        byte[] proof = Encoding.ASCII.GetBytes(Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
        database.Execute("INSERT INTO proofs (account, proof) VALUES ($account, $proof)", ("account", account), ("proof", Hash(proof)));
        return proof;
    }

    public void SetLanguage(long account, string language) =>
        database.Execute("UPDATE accounts SET language = $language WHERE id = $id", ("language", language), ("id", account));

    public void Ban(long account, bool isBanned) =>
        database.Execute("UPDATE accounts SET banned = $banned WHERE id = $id", ("banned", isBanned), ("id", account));

    private static byte[] Blob(Microsoft.Data.Sqlite.SqliteDataReader row) => (byte[])row[0];

    private static byte[] Hash(byte[]? proof) => SHA256.HashData(proof ?? []);

    private Account? Read(string query, params ReadOnlySpan<(string Name, object Value)> values) => database
        .Read(query, row => new Account(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetBoolean(3)), values).SingleOrDefault();
}
