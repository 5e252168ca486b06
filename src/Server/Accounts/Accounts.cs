using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed record Account(long Id, long Registered, string Language, bool IsBanned);

/// <summary>
/// Stores accounts and how players log in to them: with a linked identity or with a device's proof, a random secret that the
/// server has issued. Only hashes of proofs are stored.
/// </summary>
[StoredAs("Accounts")]
internal sealed class Accounts : Feature
{
    private const int SaltSize = 16;
    private const int HashRounds = 50_000;

    public override int Order => -200;

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS accounts (
            id INTEGER PRIMARY KEY AUTOINCREMENT, registered INTEGER NOT NULL, language TEXT NOT NULL,
            banned INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS identities (
            type INTEGER NOT NULL, name TEXT NOT NULL, proof BLOB NOT NULL, account INTEGER NOT NULL REFERENCES accounts(id),
            PRIMARY KEY (type, name)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS proofs (
            account INTEGER NOT NULL REFERENCES accounts(id), proof BLOB NOT NULL, PRIMARY KEY (account, proof)) WITHOUT ROWID;
        """,
        "ALTER TABLE proofs ADD COLUMN issued INTEGER NOT NULL DEFAULT 0",
        "CREATE INDEX identitiesByAccount ON identities (account)",
    ];

    /// <summary>The last time at which a device logged in with its proof, or 0 if none ever has.</summary>
    public long LatestLogin => Database.Read("SELECT IFNULL(MAX(issued), 0) FROM proofs", row => row.GetInt64(0))[0];

    private Database Database => Server.Database;
    private Circle Circle => Server.Features.Get<Circle>();

    public static bool IsWellFormed([NotNullWhen(true)] SocialNetworkLoginInfo? identity) =>
        identity is { snType: not SocialNetworkType.UNDEFINED_SN_TYPE, snId.Length: > 0 and <= Limits.CharactersOfIdentity };

    /// <summary>Finds the account of an identity, without checking who asks.</summary>
    public Account? Find(SocialNetworkLoginInfo identity)
    {
        if (identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            return long.TryParse(identity.snId, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? Find(id) : null;
        return Read("SELECT a.* FROM accounts a JOIN identities i ON i.account = a.id WHERE i.type = $type AND i.name = $name",
            ("type", (int)identity.snType), ("name", identity.snId));
    }

    public Account? Find(long id) => Read("SELECT * FROM accounts WHERE id = $id", ("id", id));

    /// <summary>
    /// Whether a new account may take the identity, which no account has yet. The server can check only members of the circle of
    /// friends. An identity of any other network belongs to whoever uses it first.
    /// </summary>
    public bool MayBeClaimed(SocialNetworkLoginInfo identity) => identity.snType switch
    {
        SocialNetworkType.VORHALE_LOGIN_ID => false,
        SocialNetworkType.FACEBOOK => Circle.IsAuthentic(identity),
        _ => true,
    };

    /// <summary>
    /// Whether the identity's proof is valid. Identities of other networks need a slow hash: don't call this in a transaction.
    /// </summary>
    public bool IsProven(SocialNetworkLoginInfo identity, long account)
    {
        if (identity.snType == SocialNetworkType.FACEBOOK)
            return Circle.IsAuthentic(identity);
        var proof = identity.validationData ?? [];
        if (identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
        {
            return Database.Read("SELECT proof FROM proofs WHERE account = $account", Blob, ("account", account))
                .Any(known => CryptographicOperations.FixedTimeEquals(known, SHA256.HashData(proof)));
        }
        return Database.Read("SELECT proof FROM identities WHERE type = $type AND name = $name", Blob,
                ("type", (int)identity.snType), ("name", identity.snId))
            .Any(known => CryptographicOperations.FixedTimeEquals(known, SlowHash(proof, known.AsSpan(0, SaltSize))));
    }

    /// <summary>Creates an account. Nobody can log in to it until an identity is linked or a proof is issued.</summary>
    public Account Register(string language, long now) => new(
        Database.Insert(
            "INSERT INTO accounts (registered, language) VALUES ($now, $language)", ("now", now), ("language", language)),
        now, language, false);

    /// <summary>
    /// Hashes the identity's proof for <see cref="Link"/>. This is slow: don't call it in a transaction. It is empty for members
    /// of the circle, whom the circle authenticates itself.
    /// </summary>
    public static byte[] HashOf(SocialNetworkLoginInfo identity) => identity.snType == SocialNetworkType.FACEBOOK
        ? []
        : SlowHash(identity.validationData ?? [], RandomNumberGenerator.GetBytes(SaltSize));

    /// <summary>Links the identity, and replaces the account's former identity in that network.</summary>
    public void Link(SocialNetworkLoginInfo identity, byte[] hash, long account)
    {
        Unlink(identity.snType, account);
        Database.Execute(
            "INSERT INTO identities (type, name, proof, account) VALUES ($type, $name, $proof, $account)",
            ("type", (int)identity.snType), ("name", identity.snId), ("account", account), ("proof", hash));
    }

    /// <summary>Returns whether there was such a link.</summary>
    public bool Unlink(SocialNetworkType type, long account) => Database.Execute(
        "DELETE FROM identities WHERE type = $type AND account = $account", ("type", (int)type), ("account", account)) > 0;

    /// <summary>The identities of an account, without their proofs.</summary>
    public List<SocialNetworkLoginInfo> IdentitiesOf(long account) => Database.Read(
        "SELECT type, name FROM identities WHERE account = $account",
        row => new SocialNetworkLoginInfo { snType = (SocialNetworkType)row.GetInt32(0), snId = row.GetString(1) },
        ("account", account));

    /// <summary>Creates a secret with which the client logs in from now on, on any device.</summary>
    public byte[] IssueProof(long account)
    {
        var proof = Encoding.ASCII.GetBytes(Convert.ToHexString(RandomNumberGenerator.GetBytes(32)));
        Database.Execute(
            """
            INSERT INTO proofs (account, proof, issued) VALUES ($account, $proof, $now);
            DELETE FROM proofs WHERE account = $account AND proof <> $proof AND proof IN
                (SELECT proof FROM proofs WHERE account = $account ORDER BY issued DESC LIMIT -1 OFFSET $most);
            """,
            ("account", account), ("proof", SHA256.HashData(proof)), ("now", Server.Now), ("most", Limits.ProofsOfAccount));
        return proof;
    }

    /// <summary>
    /// Updates the time of the proof's last use. When an account has too many proofs, those that were unused for longest are
    /// deleted.
    /// </summary>
    public void Renew(byte[]? proof, long account) => Database.Execute(
        "UPDATE proofs SET issued = $now WHERE account = $account AND proof = $proof",
        ("now", Server.Now), ("account", account), ("proof", SHA256.HashData(proof ?? [])));

    /// <summary>Deletes the account with its identities and proofs. Its id is never used again.</summary>
    public void Delete(long account) => Database.Execute(
        "DELETE FROM proofs WHERE account = $id; DELETE FROM identities WHERE account = $id; DELETE FROM accounts WHERE id = $id",
        ("id", account));

    public void SetLanguage(long account, string language) =>
        Database.Execute("UPDATE accounts SET language = $language WHERE id = $id", ("language", language), ("id", account));

    public void SetBanned(long account, bool isBanned) =>
        Database.Execute("UPDATE accounts SET banned = $banned WHERE id = $id", ("banned", isBanned), ("id", account));

    private static byte[] Blob(Microsoft.Data.Sqlite.SqliteDataReader row) => (byte[])row[0];

    /// <summary>
    /// A deliberately slow hash, because the proofs of other networks may be short enough to guess. The result begins with the
    /// salt.
    /// </summary>
    private static byte[] SlowHash(byte[] proof, ReadOnlySpan<byte> salt) =>
        [.. salt, .. Rfc2898DeriveBytes.Pbkdf2(proof, salt, HashRounds, HashAlgorithmName.SHA256, SHA256.HashSizeInBytes)];

    private Account? Read(string query, params ReadOnlySpan<(string Name, object Value)> values) => Database
        .Read(query, row => new Account(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetBoolean(3)), values)
        .SingleOrDefault();
}
