using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A small network of friends, in place of the great ones that a desktop lacks: who gives the same word is a friend. The other
/// servers ask it who is whose friend, and whether somebody is the member he says. What members ask stands in
/// <see cref="CircleApi"/>.
/// </summary>
internal sealed class Circle : Feature, IListener<AccountDeleted>
{
    private const SocialNetworkType Network = SocialNetworkType.FACEBOOK;
    private const int BytesOfSecret = 16, ComputersInCircle = 6, LengthOfNewPassword = 12;

    /// <summary>Those that nobody takes for another.</summary>
    private const string TypedSigns = "abcdefghjkmnpqrstuvwxyz23456789";

    /// <summary>After the computer players, some of whom are members.</summary>
    public override int Order => 200;

    public override string[] Migrations => [CircleMembers.Tables];

    /// <summary>The server's own name for its circles. Everybody may know it.</summary>
    public string Id => field ??= Convert.ToHexString(Server.Database.Secret("the name of the circles"));

    public CircleMembers Members => field ??= new CircleMembers(Server.Database);

    /// <summary>None unless the call has a word in the form in which it travels. What is kept opens no circle.</summary>
    public static byte[]? WordIn(WebCall call) =>
        call.Bytes("word") is { Length: SHA256.HashSizeInBytes } word ? SHA256.HashData(word) : null;

    public static string NewSecret() => RandomNumberGenerator.GetHexString(2 * BytesOfSecret, lowercase: true);

    /// <summary>Of passwords and of words. Counts it.</summary>
    public bool MayGuess(string who) =>
        Server.World.Transact(transaction => transaction.Feature<InteractionLimits>().Take(Limits.Guesses, who));

    /// <summary>Whether the identity is a member's, and comes with what only that member knows.</summary>
    public bool Vouches(SocialNetworkLoginInfo identity) => Server.Options.HasCircles
        && identity.snType == Network && Members.Find(identity.snId!) is { } member
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(member.Proof), identity.validationData ?? []);

    public bool AreFriends(long player, long other) => Server.Options.HasCircles
        && Members.Playing(player) is { } member && Members.Playing(other)?.IsFriendOf(member) == true;

    /// <summary>Those of the identities that are friends of the player's, and his own.</summary>
    public IEnumerable<SNInfoUserIdPair> FriendsAmong(IEnumerable<SocialNetworkInfo> identities, long player)
    {
        if (Members.Playing(player) is not { } member)
            return [];
        return identities.Where(identity => identity is { snType: Network, snId: not null })
            .Select(identity => (Identity: identity, Member: Members.Find(identity.snId!)))
            .Where(found => found.Member is { } other && (other.Id == member.Id || other.IsFriendOf(member)))
            .Select(found => new SNInfoUserIdPair { userId = found.Member!.Player, sn = found.Identity });
    }

    /// <summary>Who leaves a network for good is no member any more.</summary>
    public void Leave(Player player, SocialNetworkType network)
    {
        if (network == Network && Members.Playing(player.Id) is { } member)
            Members.Remove(member.Id);
    }

    /// <summary>For who has forgotten his. None when nobody has the name.</summary>
    public string? NewPasswordOf(string name)
    {
        if (Members.Named(name) is not { Verifier.Length: > 0 } member)
            return null;
        var password = RandomNumberGenerator.GetString(TypedSigns, LengthOfNewPassword);
        var (salt, verifier) = PasswordProof.Keep(member.Name, password);
        Members.SetPassword(member.Id, salt, verifier, NewSecret());
        return password;
    }

    public override void Start(Transaction transaction)
    {
        var computers = ComputerPlayers.Ids(transaction);
        var (word, known) = (Server.Options.ProposedWord, transaction.Records.Single<Proposal>());
        if (word == known.Word || computers.Count == 0)
            return;
        known.Word = word;
        Seat(computers, transaction, word.Length == 0 ? [] : SHA256.HashData(CircleRules.HashOf(word, Id)));
    }

    public override void Login(Player player, WizardLoginResponse answer) => Members.NoteSeen(player.Id, player.Now);

    public void Hear(AccountDeleted deleted) => Leave(deleted.Player, Network);

    /// <summary>At first some without a guild, so that the player can invite them into one.</summary>
    private void Seat(IReadOnlyList<long> computers, Transaction transaction, byte[] word)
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

    private sealed class Proposal
    {
        public string Word = "";
    }
}
