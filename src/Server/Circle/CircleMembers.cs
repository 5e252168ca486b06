using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <param name="Id">A random id.</param>
/// <param name="Proof">The secret with which the member logs in to the game. Nobody else gets it.</param>
/// <param name="Verifier">Verifies the password. It is empty for members who can never sign in.</param>
/// <param name="Word">A hash of the word. Members with the same hash are friends.</param>
/// <param name="Player">The player's id, or 0 if the member has no player.</param>
internal sealed record CircleMember(
    string Id, string Name, string Proof, byte[] Salt, byte[] Verifier, byte[] Word, long Player = 0)
{
    public bool IsFriendOf(CircleMember other) => Id != other.Id && Player != 0 && Word.AsSpan().SequenceEqual(other.Word);
}

/// <summary>Stores the members. A member's player is the account to which the member's id is linked as an identity.</summary>
internal sealed class CircleMembers(Database database)
{
    public const string Tables = """
        CREATE TABLE circleMembers (
            id TEXT PRIMARY KEY, name TEXT NOT NULL, plainName TEXT NOT NULL UNIQUE, proof TEXT NOT NULL, salt BLOB NOT NULL,
            verifier BLOB NOT NULL, word BLOB NOT NULL, seen INTEGER NOT NULL) WITHOUT ROWID;
        CREATE INDEX membersByWord ON circleMembers (word, seen);
        CREATE TABLE circleTokens (
            token BLOB PRIMARY KEY, member TEXT NOT NULL REFERENCES circleMembers(id) ON DELETE CASCADE,
            issued INTEGER NOT NULL) WITHOUT ROWID;
        CREATE INDEX tokensOfMember ON circleTokens (member);
        """;

    public const string IndexBySeen = "CREATE INDEX membersBySeen ON circleMembers (seen)";

    private const string Rows = """
        SELECT m.id, m.name, m.proof, m.salt, m.verifier, m.word, ifnull(i.account, 0) FROM circleMembers m
        LEFT JOIN identities i ON i.type = 2 AND i.name = m.id 
        """;

    public CircleMember? Find(string id) => One("WHERE m.id = $key", id);

    public CircleMember? Named(string name) => One("WHERE m.plainName = $key", CircleRules.Plain(name));

    public CircleMember? Holding(string token) =>
        One("WHERE m.id = (SELECT member FROM circleTokens WHERE token = $key)", HashOf(token));

    public CircleMember? Playing(long player) => One("WHERE i.account = $key", player);

    /// <summary>Returns the friends who played last.</summary>
    public List<CircleMember> FriendsOf(CircleMember member) => Read(
        "WHERE m.word = $word AND m.id <> $id AND i.account IS NOT NULL ORDER BY m.seen DESC LIMIT $most",
        ("word", member.Word), ("id", member.Id), ("most", Limits.ShownFriends));

    /// <summary>Whether there is any member who could sign in again, for example on another device.</summary>
    public bool HavePeople() => Read("WHERE i.account IS NOT NULL AND m.verifier <> x'' LIMIT 1").Count > 0;

    public void Add(CircleMember member, long now) => database.Execute(
        "INSERT INTO circleMembers VALUES ($id, $name, $plainName, $proof, $salt, $verifier, $word, $now)",
        ("id", member.Id), ("name", member.Name), ("plainName", CircleRules.Plain(member.Name)), ("proof", member.Proof),
        ("salt", member.Salt), ("verifier", member.Verifier), ("word", member.Word), ("now", now));

    /// <summary>
    /// Deletes old members who have never played, so that their names are free again. Their number is limited, because this holds
    /// the world's lock.
    /// </summary>
    public void RemoveUnused(long now) => database.Execute(
        """
        DELETE FROM circleMembers WHERE id IN (
            SELECT id FROM circleMembers AS m WHERE seen < $before
            AND NOT EXISTS (SELECT 1 FROM identities WHERE type = 2 AND name = m.id) LIMIT $most)
        """,
        ("before", now - Limits.TimeOfIdleMember), ("most", Limits.UnusedMembersAtOnce));

    public void SetWord(string id, byte[] word) =>
        database.Execute("UPDATE circleMembers SET word = $word WHERE id = $id", ("word", word), ("id", id));

    /// <summary>Also signs the member out everywhere, because somebody else may know the old password.</summary>
    public void SetPassword(string id, byte[] salt, byte[] verifier, string proof) => database.Execute(
        """
        UPDATE circleMembers SET salt = $salt, verifier = $verifier, proof = $proof WHERE id = $id;
        DELETE FROM circleTokens WHERE member = $id;
        """,
        ("salt", salt), ("verifier", verifier), ("proof", proof), ("id", id));

    public void NoteSeen(long player, long now) => database.Execute(
        "UPDATE circleMembers SET seen = $now WHERE id IN (SELECT name FROM identities WHERE account = $player AND type = 2)",
        ("now", now), ("player", player));

    public void Remove(string id) => database.Execute("DELETE FROM circleMembers WHERE id = $id", ("id", id));

    /// <summary>Only the token's hash is stored.</summary>
    public string IssueToken(string id, long now)
    {
        var token = RandomNumberGenerator.GetHexString(64);
        database.Execute(
            """
            INSERT INTO circleTokens VALUES ($token, $id, $now);
            DELETE FROM circleTokens WHERE member = $id AND token <> $token AND token IN
                (SELECT token FROM circleTokens WHERE member = $id ORDER BY issued DESC LIMIT -1 OFFSET $most);
            """,
            ("token", HashOf(token)), ("id", id), ("now", now), ("most", Limits.ProofsOfAccount));
        return token;
    }

    private static byte[] HashOf(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    private CircleMember? One(string condition, object key) => Read(condition, ("key", key)).SingleOrDefault();

    private List<CircleMember> Read(string condition, params ReadOnlySpan<(string Name, object Value)> values) => database.Read(
        Rows + condition,
        row => new CircleMember(row.GetString(0), row.GetString(1), row.GetString(2), (byte[])row[3], (byte[])row[4],
            (byte[])row[5], row.GetInt64(6)),
        values);
}
