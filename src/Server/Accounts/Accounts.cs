using System.Diagnostics.CodeAnalysis;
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

    /// <summary>When a device has last come with its proof; 0 if none ever has.</summary>
    public long LatestLogin => Database.Read("SELECT IFNULL(MAX(issued), 0) FROM proofs", row => row.GetInt64(0))[0];

    private Database Database => Server.Database;
    private Circle Circle => Server.Features.Get<Circle>();

    public static bool IsWellFormed([NotNullWhen(true)] SocialNetworkLoginInfo? identity) =>
        identity is { snType: not SocialNetworkType.UNDEFINED_SN_TYPE, snId.Length: > 0 and <= Limits.SignsOfIdentity };

    /// <summary>The account of an identity, whoever claims it.</summary>
    public Account? Find(SocialNetworkLoginInfo identity)
    {
        if (identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            return long.TryParse(identity.snId, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? Find(id) : null;
        return Read("SELECT a.* FROM accounts a JOIN identities i ON i.account = a.id WHERE i.type = $type AND i.name = $name",
            ("type", (int)identity.snType), ("name", identity.snId));
    }

    public Account? Find(long id) => Read("SELECT * FROM accounts WHERE id = $id", ("id", id));

    /// <summary>
    /// Whether a new account may have the identity, which nobody has yet. The circle of friends is asked for its members; other
    /// networks are none of ours, and there the first who comes is believed.
    /// </summary>
    public bool MayBeClaimed(SocialNetworkLoginInfo identity) => identity.snType switch
    {
        SocialNetworkType.VORHALE_LOGIN_ID => false,
        SocialNetworkType.FACEBOOK => Circle.Vouches(identity),
        _ => true,
    };

    /// <summary>Whether the identity comes with its own proof. Slow for those of other networks: not for a transaction.</summary>
    public bool IsProven(SocialNetworkLoginInfo identity, long account)
    {
        if (identity.snType == SocialNetworkType.FACEBOOK)
            return Circle.Vouches(identity);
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

    /// <summary>Nobody can log in to it until an identity is linked.</summary>
    public Account Register(string language, long now) => new(
        Database.Insert(
            "INSERT INTO accounts (registered, language) VALUES ($now, $language)", ("now", now), ("language", language)),
        now, language, false);

    /// <summary>Slow: not for a transaction. Nothing for members of the circle, who are vouched for there.</summary>
    public static byte[] HashOf(SocialNetworkLoginInfo identity) => identity.snType == SocialNetworkType.FACEBOOK
        ? []
        : SlowHash(identity.validationData ?? [], RandomNumberGenerator.GetBytes(SaltSize));

    /// <summary>In place of the one that the account had there before, if any.</summary>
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

    /// <summary>With this the client logs in the next time, on whatever device it is.</summary>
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

    /// <summary>A proof that is in use outlives those of devices that were only visited.</summary>
    public void Renew(byte[]? proof, long account) => Database.Execute(
        "UPDATE proofs SET issued = $now WHERE account = $account AND proof = $proof",
        ("now", Server.Now), ("account", account), ("proof", SHA256.HashData(proof ?? [])));

    /// <summary>With every way into it. Its number is never given again.</summary>
    public void Delete(long account) => Database.Execute(
        "DELETE FROM proofs WHERE account = $id; DELETE FROM identities WHERE account = $id; DELETE FROM accounts WHERE id = $id",
        ("id", account));

    public void SetLanguage(long account, string language) =>
        Database.Execute("UPDATE accounts SET language = $language WHERE id = $id", ("language", language), ("id", account));

    private static byte[] Blob(Microsoft.Data.Sqlite.SqliteDataReader row) => (byte[])row[0];

    /// <summary>
    /// For proofs that aren't as long and random as ours: trying many takes its time. The salt stands in front.
    /// </summary>
    private static byte[] SlowHash(byte[] proof, ReadOnlySpan<byte> salt) =>
        [.. salt, .. Rfc2898DeriveBytes.Pbkdf2(proof, salt, HashRounds, HashAlgorithmName.SHA256, SHA256.HashSizeInBytes)];

    private Account? Read(string query, params ReadOnlySpan<(string Name, object Value)> values) => Database
        .Read(query, row => new Account(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetBoolean(3)), values)
        .SingleOrDefault();
}
