using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A small social network that replaces the big ones, which a desktop game cannot use: players who enter the same word are
/// friends. The other servers ask it who is whose friend, and whether a login is a member's. <see cref="CircleApi"/> answers the
/// members' requests.
/// </summary>
[StoredAs("Circle")]
internal sealed class Circle : Feature, IListener<AccountDeleted>
{
    private const SocialNetworkType Network = SocialNetworkType.FACEBOOK;
    private const int BytesOfSecret = 16, ComputersInCircle = 6, LengthOfNewPassword = 12;

    /// <summary>Characters that cannot be confused with each other.</summary>
    private const string PasswordCharacters = "abcdefghjkmnpqrstuvwxyz23456789";

    private long lastCleaning;

    /// <summary>Some of the computer players become members, so they have to exist first.</summary>
    public override int Order => 200;

    public override string[] Migrations => [CircleMembers.Tables, CircleMembers.IndexBySeen];

    /// <summary>Identifies this server's circles. It is public.</summary>
    public string Id => field ??= Convert.ToHexString(Server.Database.Secret("the name of the circles"));

    public CircleMembers Members => field ??= new CircleMembers(Server.Database);

    /// <summary>
    /// Returns null if the call has no hashed word. The server stores a hash of that hash, so stored words cannot be used to join
    /// a circle.
    /// </summary>
    public static byte[]? WordIn(WebCall call) =>
        call.Bytes("word") is { Length: SHA256.HashSizeInBytes } word ? SHA256.HashData(word) : null;

    public static string NewSecret() => RandomNumberGenerator.GetHexString(2 * BytesOfSecret, lowercase: true);

    /// <summary>Counts an attempt to guess a password or a word. Returns whether it is allowed.</summary>
    public bool MayGuess(RateLimit rate, string who) =>
        Server.World.Transact(transaction => transaction.Feature<InteractionLimits>().Take(rate, who));

    /// <summary>
    /// Counts a new name. Returns whether the address may create another. Names are limited like accounts, because both take disk
    /// space.
    /// </summary>
    public bool MayTakeName(Transaction transaction, string address) => transaction.Feature<InteractionLimits>()
        .Take(Limits.Registrations(Server.Options.PlayersOfAddress), $"names of {address}");

    /// <summary>Whether the identity belongs to a member and carries that member's secret proof.</summary>
    public bool IsAuthentic(SocialNetworkLoginInfo identity) =>
        identity.snType == Network && Members.Find(identity.snId!) is { } member
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(member.Proof), identity.validationData ?? []);

    public bool AreFriends(long player, long other) => Server.Options.HasCircles
        && Members.Playing(player) is { } member && Members.Playing(other)?.IsFriendOf(member) == true;

    /// <summary>Returns which of the identities are the player's own or belong to friends.</summary>
    public IEnumerable<SNInfoUserIdPair> FriendsAmong(IEnumerable<SocialNetworkInfo> identities, long player)
    {
        if (Members.Playing(player) is not { } member)
            return [];
        return identities.Where(identity => identity is { snType: Network, snId: not null })
            .Select(identity => (Identity: identity, Member: Members.Find(identity.snId!)))
            .Where(found => found.Member is { } other && (other.Id == member.Id || other.IsFriendOf(member)))
            .Select(found => new SNInfoUserIdPair { userId = found.Member!.Player, sn = found.Identity });
    }

    /// <summary>Deletes the membership of a player who unlinks the network.</summary>
    public void Leave(Player player, SocialNetworkType network)
    {
        if (network == Network && Members.Playing(player.Id) is { } member)
            Members.Remove(member.Id);
    }

    /// <summary>Sets a random password for a member who has forgotten his. Returns null if nobody has the name.</summary>
    public string? NewPasswordOf(string name)
    {
        if (Members.Named(name) is not { Verifier.Length: > 0 } member)
            return null;
        var password = RandomNumberGenerator.GetString(PasswordCharacters, LengthOfNewPassword);
        var (salt, verifier) = PasswordProof.CreateVerifier(member.Name, password);
        Members.SetPassword(member.Id, salt, verifier, NewSecret());
        return password;
    }

    public override void Start(Transaction transaction)
    {
        var computers = ComputerPlayers.Ids(transaction);
        var word = Server.Options.ProposedWord;
        var known = transaction.Records.Single<Proposal>();
        if (word == known.Word || computers.Count == 0)
            return;
        known.Word = word;
        AddComputerPlayers(computers, transaction, word.Length == 0 ? [] : SHA256.HashData(CircleRules.HashOf(word, Id)));
    }

    public override void Tick(Transaction transaction)
    {
        if (transaction.Now - lastCleaning < UnixTime.Minute)
            return;
        Members.RemoveUnused(transaction.Now);
        transaction.Afterwards(() => lastCleaning = transaction.Now);
    }

    public override void Login(Player player, WizardLoginResponse answer) => Members.NoteSeen(player.Id, player.Now);

    public void Handle(AccountDeleted deleted) => Leave(deleted.Player, Network);

    /// <summary>
    /// Gives the word to the computer players in the circle. The first time, it adds some who have no guild, so that the player
    /// can invite them to one.
    /// </summary>
    private void AddComputerPlayers(IReadOnlyList<long> computers, Transaction transaction, byte[] word)
    {
        var members = computers.Select(Members.Playing).OfType<CircleMember>().ToList();
        members.ForEach(member => Members.SetWord(member.Id, word));
        if (members.Count > 0)
            return;
        var free = computers.Select(id => transaction.Find(id)!).Where(player => string.IsNullOrEmpty(player.Info.clanTag));
        foreach (var player in free.Take(ComputersInCircle))
        {
            var member = new CircleMember(NewSecret(), player.Info.name!, NewSecret(), [], [], word);
            Members.Add(member, transaction.Now);
            Server.Accounts.Link(new SocialNetworkLoginInfo { snType = Network, snId = member.Id }, [], player.Id);
        }
    }

    [StoredAs("Circle.Proposal")]
    private sealed class Proposal
    {
        [JsonPropertyName("Word")] public string Word = "";
    }
}
