using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The player's guild, and the ways to join one. It is filled by requests. Changes made by other members arrive through the
/// guild chat (<see cref="GuildChatModel"/>), which is connected while the player is in a guild.
/// </summary>
public sealed partial class GuildsModel : BaseWizardModel<GuildsModel>
{
    /// <summary>Raised when the player has joined or left a guild, and when the player's guild was fetched again.</summary>
    public static readonly EventType GuildMembershipChanged = EventManager.CreateEventType();

    /// <summary>Raised when the members or the data of the guild have changed.</summary>
    public static readonly EventType GuildInfoUpdated = EventManager.CreateEventType();

    /// <summary>Raised when a player has applied to the guild or an application was answered.</summary>
    public static readonly EventType JoinRequestUpdated = EventManager.CreateEventType();
    public static readonly EventType GuildCachedNameRefreshed = EventManager.CreateEventType();

    private const long MillisecondsBeforeRepetition = 5000;

    /// <summary>What the player has requested, while it is unanswered. The server would refuse the same request again.</summary>
    private readonly HashSet<object> awaited = [];

    private UserGuildEffort? userGuildEffort;

    /// <summary>
    /// Repeats a query that the server has refused, because nothing else would load its data before the next login.
    /// </summary>
    private Action? repeatQuery;
    private long nextQuery;

    public static Battle.GuildSettings GuildSettings => Game.Settings.GuildSettings!;

    /// <summary>Null outside a guild, and for a moment after the login.</summary>
    public GuildInfo? MyGuild
    {
        get;
        set
        {
            if (field != null)
                GuildChatModel.Instance.Clear();
            field = value;
            if (value == null)
                return;
            RefreshCachedGuildName();
            if (value.Additional?.ChatLoginInfo is { } chat)
            {
                GuildChatModel.Instance.LoginToChatServer(chat.address, chat.port, UserModel.Instance.UserName,
                    MyId.ToString(CultureInfo.InvariantCulture), chat.password, chat.room, new ChatClientInfo());
            }
        }
    }

    public string? GuildTag { get; private set; }
    public bool IsInGuild => !string.IsNullOrWhiteSpace(GuildTag);
    public bool GuildInitialized => MyGuild != null && GuildTag != null;

    public List<ClanMemberInfo>? Members => MyGuild?.Additional?.GuildMembers;

    /// <summary>The applications of players who want to join the player's guild.</summary>
    public List<JoinRequestInfo>? JoinRequests => MyGuild?.Additional?.JoinRequests;

    public ClanMemberInfo? MyMemberInfo => MyGuild?.GetClanMemberInfo(MyId);
    public ClanRole MyRole => MyMemberInfo?.role ?? ClanRole.UndefinedClanRole;
    public bool UserIsLeaderOrCoLeader => MyRole is ClanRole.ClanLeader or ClanRole.ClanColeader;

    /// <summary>True when all other members of the guild are computer players.</summary>
    public bool IsAmongComputers => Members is { Count: > 1 }
        && Members.TrueForAll(member => member.userId == MyId || Battle.ComputerNames.IsMarked(member.userInfo?.name));

    public int NumberOfCoLeaders => Members?.FindAll(member => member.role == ClanRole.ClanColeader).Count ?? 0;

    /// <summary>Outside a guild it describes the last one, if there was one.</summary>
    public UserGuildEffort UserGuildEffort
    {
        get
        {
            userGuildEffort ??= new UserGuildEffort();
            if (MyGuild is { } guild)
                PullGuildEffortDataFromModel(userGuildEffort, guild);
            return userGuildEffort;
        }
    }

    private static long MyId => UserModel.Instance.UserId;
    private static int MyLevel => UserModel.Instance.Level;
    private static long Now => Game.Clock.CurrentTime;

    public override void Initialize(WizardLoginResponse response)
    {
        GuildTag = response.userInfo!.clanTag;
        InitializeOwnRequests(response);
        if (IsInGuild)
            GetOwnGuild(_ => userGuildEffort = null);
        else
            GetFormerGuild();
        GetBookmarkedGuilds();
    }

    public override void Subscribe()
    {
        UserModel.Instance.Subscribe(UserModel.OnLevelUp, OnLevelUpHandler);
        Handlers.GuildInvite.Subscribe(GuildInviteReceived);
        Handlers.UserGuildJoinRequestInfo.Subscribe(UserGuildJoinRequestInfoReceived);
    }

    public override void Unsubscribe()
    {
        UserModel.Instance.Unsubscribe(UserModel.OnLevelUp, OnLevelUpHandler);
        Handlers.GuildInvite.Unsubscribe(GuildInviteReceived);
        Handlers.UserGuildJoinRequestInfo.Unsubscribe(UserGuildJoinRequestInfoReceived);
    }

    public override void Clear()
    {
        base.Clear();
        MyGuild = null;
        GuildChatModel.Instance.Draft = "";
        GuildTag = null;
        userGuildEffort = null;
        ownChallenge = null;
        RecommendedGuilds = null;
        isChallengeOnItsWay = false;
        awaited.Clear();
        ForgetOwnRequests();
        bookmarkedGuilds.Clear();
        repeatQuery = null;
    }

    public override void OnTick()
    {
        RepeatRefusedQuery();
        WatchOwnChallenge();
        WatchChest();
    }

    /// <summary>
    /// An empty tag requests the player's own guild. A response about that guild also updates <see cref="MyGuild"/>.
    /// </summary>
    public void GetGuild(string guildTag, Action<GuildInfo?, SimpleStatus>? onComplete = null) =>
        Handlers.GetGuildInfo.Ask(new GetClanInfoRequest { tag = guildTag }, answer =>
        {
            var full = answer.status.IsSuccess() && answer.clanInfo?.clan != null ? answer.clanInfo : null;
            if (full != null && full.clan!.tag == GuildTag)
                JoinGuildOnClient(GuildInfoUtil.FromProto(full));
            else if (full == null && answer.status.IsSuccess() && !string.IsNullOrEmpty(guildTag))
                Forget(guildTag);
            onComplete?.Invoke(full == null ? null : GuildInfoUtil.FromProto(full), answer.status);
        });

    public void JoinGuildOnClient(GuildInfo guildInfo)
    {
        ArgumentNullException.ThrowIfNull(guildInfo);
        if (!IsInGuild)
            GuildChatModel.ForgetWhatWasRead();
        else if (MyGuild?.Tag == guildInfo.Tag)
            guildInfo.Additional?.CardRequests.ForEach(ReceiveDonatedCards);
        if (!GuildSettings.DonationLocked(MyLevel))
            MarkDonationUnlockedNotificationSeen();
        if (!GuildSettings.ChestEventLocked(MyLevel))
            MarkGuildEventUnlockedNotificationSeen();
        GuildTag = guildInfo.Tag;
        MyGuild = guildInfo;
        // Members have no tab that lists invitations, so nothing else would clear the badge.
        NumOfJoinAndInviteNotifications = 0;
        Dispatch(GuildMembershipChanged);
        guildJoinRequests.FindAll(request => !request.IsRejected).ForEach(RemoveJoinGuildRequest);
        guildInvites.RemoveAll(invite => invite.GuildInfo.Tag == guildInfo.Tag);
    }

    /// <param name="isKicked">If true, the guild's name remains stored for the notice that tells the player about it.</param>
    public void LeaveGuildOnClient(bool isKicked)
    {
        UserGuildEffort.IsInGuild = false;
        if (!IsInGuild)
            return;
        var wasChallenging = ownChallenge != null || GuildChatModel.Instance.IsChallengingGuild;
        GuildTag = null;
        MyGuild = null;
        GuildChatModel.Instance.Draft = "";
        if (!isKicked)
            RefreshCachedGuildName();
        if (wasChallenging)
            EndOwnChallenge();
        Dispatch(GuildMembershipChanged);
    }

    public void RefreshCachedGuildName()
    {
        if (MyGuild is { } guild)
            UserPlayerPrefs.CachedGuildName.SetString(guild.Name);
        else
            UserPlayerPrefs.CachedGuildName.Clear();
        Dispatch(GuildCachedNameRefreshed);
    }

    /// <summary>Returns true if the element replaced another one.</summary>
    public static bool AddOrReplace<TElement>(
        List<TElement> list, TElement element, Func<TElement, TElement, bool> identityComparer)
    {
        var index = list.FindIndex(listed => identityComparer(listed, element));
        if (index < 0)
            list.Add(element);
        else
            list[index] = element;
        return index >= 0;
    }

    private void GetOwnGuild(Action<GuildInfo> onComplete) => GetGuild("", (guild, status) =>
    {
        if (guild != null)
            onComplete(guild);
        else if (!status.IsSuccess())
            RepeatLater(() => GetOwnGuild(onComplete));
    });

    private void GetFormerGuild() => UserModel.Instance.FetchUserProfile(MyId, (profile, effort) =>
    {
        if (profile != null)
            userGuildEffort = effort;
        else
            RepeatLater(GetFormerGuild);
    });

    private void RepeatLater(Action query)
    {
        repeatQuery = query;
        nextQuery = Now + MillisecondsBeforeRepetition;
    }

    private void RepeatRefusedQuery()
    {
        if (repeatQuery is not { } query || Now < nextQuery)
            return;
        repeatQuery = null;
        query();
    }

    private void PullGuildEffortDataFromModel(UserGuildEffort effort, GuildInfo guild)
    {
        effort.Name = guild.Name;
        effort.Emblem = guild.Emblem;
        effort.NumOfMembers = guild.MembersCount;
        effort.IsInGuild = true;
        effort.UsersRole = MyRole;
        effort.CardsDonatedGuildTotal = guild.CardsDonated;
        effort.CardsDonated = MyMemberInfo?.cardsDonated ?? 0;
        effort.ContributedToEvent = guild.LastChestInfo != null;
        effort.BattleCurrencyEarned = guild.LastChestInfo?.ContributionOf(MyId)?.amount ?? 0;
        effort.BattleCurrencyEarnedGuildTotal = guild.LastChestInfo?.battleCurrency ?? 0;
    }

    private void OnLevelUpHandler()
    {
        if (MyLevel == GuildSettings.LevelToUnlockDonations)
            Dispatch(CardDonationsUnlocked);
        if (MyLevel == GuildSettings.LevelToUnlockChests)
            Dispatch(GuildEventUnlocked);
    }

    private void MarkUnlockSeen(UserPrefsStruct mark, EventType unlocked)
    {
        if (mark.IsStored)
            return;
        mark.SetInt(1);
        Dispatch(unlocked);
    }
}
