using System.Globalization;
using System.Linq;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>
/// A guild within one transaction, with all actions on it, for the requests of people and for computer players. Each change is
/// announced in the guild's chat. If a method returns false, it has changed nothing.
/// </summary>
internal sealed partial class Guild(Transaction transaction, GuildRecord stored)
{
    public string Tag => Info.tag!;
    public ClanInfo Info => stored.Info;
    public IReadOnlyList<ClanMemberInfo> Members => stored.Members;
    public long LeaderId => stored.Members.First(member => member.role == ClanRole.ClanLeader).userId;

    private GuildSettings Rules => RulesOf(transaction);
    private long Now => transaction.Now;

    public static GuildSettings RulesOf(Transaction transaction) => transaction.Mechanics.GuildSettings ?? new GuildSettings();

    public static Guild? Find(Transaction transaction, string? tag) =>
        !string.IsNullOrEmpty(tag) && transaction.Records.Find<GuildRecord>(tag) is { } stored
            ? new Guild(transaction, stored)
            : null;

    public static Guild? Of(Player player) => Find(player.Transaction, player.Info.clanTag);

    public static List<Guild> All(Transaction transaction) =>
        transaction.Records.All<GuildRecord>().ConvertAll(stored => new Guild(transaction, stored));

    /// <summary>Returns shared, cached copies of all guilds. Don't change them.</summary>
    public static List<Guild> AllForReading(Transaction transaction) =>
        transaction.Records.AllForReading<GuildRecord>().ConvertAll(stored => new Guild(transaction, stored));

    /// <summary>A player's public data for lists, without the deck.</summary>
    public static UserInfo Profile(Player player) => Profile(player.Info);

    public static UserInfo Profile(UserInfo player)
    {
        var profile = (UserInfo)StoredRecord.Codec.DeepClone(player);
        profile.activeWizard = null;
        return profile;
    }

    public ClanMemberInfo? MemberWith(long id) => stored.Members.Find(member => member.userId == id);

    /// <summary>Whether the player is the leader or a co-leader.</summary>
    public bool IsLedBy(Player player) => MemberWith(player.Id)?.role is ClanRole.ClanLeader or ClanRole.ClanColeader;

    /// <summary>
    /// Describes the guild to a player. Only members get the chat's address, the applications and the card requests.
    /// </summary>
    public FullClanInfo DescribeTo(Player viewer)
    {
        var full = new FullClanInfo { clan = Info, currentChest = stored.Chest };
        full.members.AddRange(stored.Members.Select(Describe));
        if (MemberWith(viewer.Id) == null)
            return full;
        var server = transaction.Server;
        full.joinRequests.AddRange(stored.Applications.Select(Describe));
        full.cardRequests.AddRange(stored.CardRequests);
        full.lastCardRequestTimestamp = GuildAffairs.Of(viewer).LastCardRequest;
        full.chatInfo = new ChatLoginInfo
        {
            room = Tag,
            address = server.PublicAddress,
            port = server.ChatPort,
            password = server.Chat.PasswordFor(Tag, viewer.Id),
        };
        return full;
    }

    public UserClanEffort EffortOf(Player player) => new()
    {
        clanInfo = (ClanInfo)transaction.Server.Codec.DeepClone(Info),
        inClanNow = true,
        usersRole = MemberWith(player.Id)!.role,
        cardsDonated = MemberWith(player.Id)!.cardsDonated,
        cardsDonatedClanTotal = Info.cardsDonated,
    };

    /// <summary>Sends the member's current data to all members.</summary>
    public void Introduce(Player player)
    {
        GuildAffairs.Of(player).KnownAs = GuildAffairs.Appearance.Of(player);
        Announce(ChatMessageType.MemberUpdateMessage, Describe(MemberWith(player.Id)!));
    }

    public void Announce(ChatMessageType type, IMessage record)
    {
        var message = Notice(type);
        message.EncodeParameter(record);
        Post(message);
    }

    private static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);

    private ChatMessage Notice(ChatMessageType type, string sender = ChatMessageExtensions.BotUserId) =>
        new() { type = (int)type, senderId = sender, time = (ulong)Now };

    private void Post(ChatMessage message) => transaction.Server.Chat.Say(transaction, Tag, message);

    private Player PlayerOf(long id) => transaction.Find(id)!;

    private ClanMemberInfo Describe(ClanMemberInfo member) => Describe(member, transaction.FindProfile(member.userId)!);

    private ClanMemberInfo Describe(ClanMemberInfo member, PublicProfile person) => new()
    {
        userId = member.userId,
        role = member.role,
        joinedTimestamp = member.joinedTimestamp,
        cardsDonated = member.cardsDonated,
        dailyDonations = person.DonationPointsAt(Now),
        userInfo = person.Profile,
    };

    private JoinRequestInfo Describe(JoinRequestInfo application) => new()
    {
        userId = application.userId,
        timestamp = application.timestamp,
        userInfo = transaction.FindProfile(application.userId)!.Profile,
    };
}
