using System.Globalization;
using System.Linq;
using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>
/// One transaction's hold on a guild, with all that can be done there: for the requests of people and for computer players
/// alike. Whatever changes the guild also tells its chat, once. What returns false has changed nothing.
/// </summary>
internal sealed partial class Guild(Transaction transaction, StoredGuild stored)
{
    public string Tag => Info.tag!;
    public ClanInfo Info => stored.Info;
    public IReadOnlyList<ClanMemberInfo> Members => stored.Members;
    public long LeaderId => stored.Members.First(member => member.role == ClanRole.ClanLeader).userId;

    private GuildSettings Rules => RulesOf(transaction);
    private long Now => transaction.Now;

    public static GuildSettings RulesOf(Transaction transaction) => transaction.Mechanics.GuildSettings ?? new GuildSettings();

    public static Guild? Find(Transaction transaction, string? tag) =>
        !string.IsNullOrEmpty(tag) && transaction.Records.Find<StoredGuild>(tag) is { } stored
            ? new Guild(transaction, stored)
            : null;

    public static Guild? Of(Player player) => Find(player.Transaction, player.Info.clanTag);

    public static List<Guild> All(Transaction transaction) =>
        transaction.Records.All<StoredGuild>().ConvertAll(stored => new Guild(transaction, stored));

    /// <summary>To choose from only: nothing can be done to these.</summary>
    public static List<Guild> Look(Transaction transaction) =>
        transaction.Records.Look<StoredGuild>().ConvertAll(stored => new Guild(transaction, stored));

    /// <summary>What others may see of a player in a list.</summary>
    public static UserInfo Profile(Player player) => Profile(player.Info);

    public static UserInfo Profile(UserInfo player)
    {
        var profile = (UserInfo)StoredRecord.Codec.DeepClone(player);
        profile.activeWizard = null;
        return profile;
    }

    public ClanMemberInfo? MemberWith(long id) => stored.Members.Find(member => member.userId == id);

    /// <summary>Leader or co-leader.</summary>
    public bool IsLedBy(Player player) => MemberWith(player.Id)?.role is ClanRole.ClanLeader or ClanRole.ClanColeader;

    /// <summary>Chat, applications and card requests are for members only.</summary>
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

    /// <summary>Tells the members all about one of them.</summary>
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

    private ClanMemberInfo Describe(ClanMemberInfo member) => Describe(member, transaction.Look(member.userId)!);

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
        userInfo = transaction.Look(application.userId)!.Profile,
    };
}
