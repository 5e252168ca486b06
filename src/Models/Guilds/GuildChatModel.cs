using System.Globalization;
using System.IO;
using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChatMessageType;

namespace Gloamcraft.Models;

/// <summary>
/// The chat of the player's guild with its history and participants. It also passes news about the guild to
/// <see cref="GuildsModel"/>. Its events are C# events that survive a change of guild, so every handler must be removed
/// again.
/// </summary>
public sealed partial class GuildChatModel : ChatModelBase<GuildChatModel>
{
    public const string BotUserId = ChatMessageExtensions.BotUserId;

    /// <summary>Raised when <see cref="History"/> has been replaced. This also happens after each lost connection.</summary>
    public event Action? LoggedIn;
    public event Action? LoggedOut;

    /// <summary>Raised after the message has been added to <see cref="History"/>.</summary>
    public event Action<ChatMessage>? NewMessage;
    public event Action? MemberPresenceChanged;
    public event Action? ExMembersFetched;

    /// <summary>Raised when a refused message has become the draft again.</summary>
    public event Action? DraftRestored;

    public ChatHistory? History { get; private set; }

    /// <summary>True while there is a history. It stays true while a lost connection is being restored.</summary>
    public bool IsLoggedIn => History != null;

    public List<long> AllOnlineMembers { get; private set; } = [];

    /// <summary>Former members whose messages are in the history.</summary>
    public List<Protocol.UserInfo> ExUsersInChat { get; private set; } = [];

    /// <summary>
    /// The message that the player is writing. It is kept when the chat reconnects, but not when the player leaves the guild.
    /// </summary>
    public string Draft { get; set; } = "";

    /// <summary>True when the player has challenged the guild to a friendly battle that nobody has accepted yet.</summary>
    public bool IsChallengingGuild => Guilds.OpenBattleRequestOf(MyId) != null;

    /// <summary>The number of messages with guild news received so far.</summary>
    internal int NewsHeard { get; private set; }

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static long MyId => UserModel.Instance.UserId;

    /// <summary>Returns null if the sender is not a player.</summary>
    public static long? UserIdOf(string? senderId) =>
        long.TryParse(senderId, CultureInfo.InvariantCulture, out var id) ? id : null;

    public static bool IsUserInGuild(long userId) => Guilds.MyGuild?.GetClanMemberInfo(userId) != null;

    public static bool ShouldIgnoreMessage(ChatMessage message, bool isNewMessage) => (ChatMessageType)message.type switch
    {
        InvitationMessage or InvitationDeniedMessage or LeaveMessage or KickMessage or FriendlyBattleMessage => true,
        ChestUpdateMessage or JoinRequestProcessedMessage => !isNewMessage,
        JoinMessage => IsNoNewcomer(message) || isNewMessage && IsRepeated(message),
        _ => false,
    };

    /// <summary>
    /// Whether the message is shown in the chat. Friendly battles are listed by <see cref="GuildsModel"/> instead.
    /// </summary>
    public static bool ShouldDisplayMessage(ChatMessage message, bool isNewMessage = false) =>
        (ChatMessageType)message.type is BasicMessage or JoinMessage or PromotionMessage or ClanCreatedMessage
            or BattleReplayShareMessage
        && !ShouldIgnoreMessage(message, isNewMessage);

    public override void Clear()
    {
        base.Clear();
        Disconnect();
    }

    /// <summary>Drops the history and the participants, but keeps the connection open.</summary>
    public void Disconnect()
    {
        History = null;
        AllOnlineMembers = [];
        LoggedOut?.Invoke();
    }

    public void FetchExMembersInChat()
    {
        var named = History!.msgs.SelectMany(PlayersNamedIn).OfType<long>().Distinct().Where(id => !IsUserInGuild(id));
        UserModel.Instance.FetchUsersInfo(named, false, users =>
        {
            // More members may have left while the response was on its way, so the lists are merged.
            ExUsersInChat = [.. users.UnionBy(ExUsersInChat, user => user.userId)];
            ExMembersFetched?.Invoke();
        });
    }

    protected override void OnChatServerLogin(ChatHistory history)
    {
        base.OnChatServerLogin(history);
        history.msgs.RemoveAll(IsBroken);
        ReadAllOnFirstVisit(history);
        History = history;
        AllOnlineMembers =
        [
            .. history.participants.Where(one => one.status == PresenceStatus.AVAILABLE).Select(one => UserIdOf(one.userId))
                .OfType<long>().Distinct(),
        ];
        FetchExMembersInChat();
        Guilds.RebuildBattleRequests(history.msgs.Select(RecordOf).OfType<FriendlyBattleRequestInfo>());
        Guilds.CatchUpWithGuild();
        LoggedIn?.Invoke();
    }

    /// <summary>
    /// The chat server rejects players who are no longer members. The game world server is asked whether that is the reason.
    /// </summary>
    protected override void OnConnectionError()
    {
        base.OnConnectionError();
        Guilds.CatchUpWithGuild();
    }

    /// <summary>The text becomes the draft again, unless the player is already writing something else.</summary>
    protected override void OnMessageRefused(string text)
    {
        Toaster.ToastLocalized(ChangeExtensions.FailureKey);
        if (Draft.Length > 0)
            return;
        Draft = text;
        DraftRestored?.Invoke();
    }

    protected override void OnNewMessageReceived(ChatMessage message)
    {
        var type = (ChatMessageType)message.type;
        var record = RecordOf(message);
        NewsHeard += type == BasicMessage ? 0 : 1;
        if (type == JoinRequestProcessedMessage)
            Guilds.RemoveJoinRequestOnClient(long.Parse(message.parameters[0], CultureInfo.InvariantCulture));
        Apply(record);
        if (History == null || type == BattleReplayShareMessage || !ShouldDisplayMessage(message, true))
            return;
        History.msgs.Add(message);
        NewMessage?.Invoke(message);
    }

    protected override void OnFriendOnlineStatusChanged(string? userId, DefaultChatTypes messageType)
    {
        if (UserIdOf(userId) is not { } id || id == MyId)
            return;
        if (messageType == DefaultChatTypes.Offline)
            AllOnlineMembers.Remove(id);
        else if (messageType == DefaultChatTypes.Online && !AllOnlineMembers.Contains(id))
            AllOnlineMembers.Add(id);
        MemberPresenceChanged?.Invoke();
    }

    /// <summary>Returns the record contained in a message of this type, or null. Throws if the record is invalid.</summary>
    private static IMessage? RecordOf(ChatMessage message) => (ChatMessageType)message.type switch
    {
        JoinRequestMessage => message.DecodeParameter<JoinRequestInfo>(),
        CardRequestMessage => message.DecodeParameter<CardRequestInfo>(),
        FriendlyBattleMessage => message.DecodeParameter<FriendlyBattleRequestInfo>(),
        MemberUpdateMessage => message.DecodeParameter<ClanMemberInfo>(),
        BattleReplayShareMessage => message.DecodeParameter<BattleHistoryInfo>(),
        PromotionMessage => message.DecodeParameter<PromotionMessageParams>(),
        InvitationMessage => message.DecodeParameter<InvitationMessageParams>(),
        InvitationDeniedMessage => message.DecodeParameter<InvitationDeniedMessageParams>(),
        ClanUpdateMessage => message.DecodeParameter<ClanInfo>(),
        ChestUpdateMessage => message.DecodeParameter<ClanChestInfo>(),
        _ => null,
    };

    private static void Apply(IMessage? record)
    {
        switch (record)
        {
            case JoinRequestInfo application:
                Guilds.UpdateJoinRequestOnClient(application);
                break;
            case CardRequestInfo request:
                Guilds.UpdateCardRequestOnClient(request);
                break;
            case FriendlyBattleRequestInfo challenge:
                Guilds.UpdateFriendlyBattleRequest(challenge);
                break;
            case ClanMemberInfo member:
                Guilds.UpdateMemberOnClient(member);
                break;
            case PromotionMessageParams { newPosition: ClanRole.ClanOutcast } farewell when farewell.userId == MyId:
                Guilds.LeaveGuildOnClient(isKicked: farewell.initiatorUserId != MyId);
                break;
            case PromotionMessageParams promotion:
                Guilds.ChangeMemberRoleOnClient(promotion.userId, promotion.newPosition);
                break;
            case ClanInfo guild:
                Guilds.UpdateGuildInfoOnClient(GuildInfoUtil.FromProto(guild));
                break;
            case ClanChestInfo chest:
                Guilds.UpdateClanChestInfo(chest);
                break;
        }
    }

    private static long?[] PlayersNamedIn(ChatMessage message) => (ChatMessageType)message.type == ClanCreatedMessage
        ? [Guilds.MyGuild?.FounderId]
        : RecordOf(message) switch
        {
            FriendlyBattleRequestInfo challenge => [challenge.userInfo?.userId, challenge.opponentUser?.userId],
            PromotionMessageParams promotion => [promotion.userId, promotion.initiatorUserId],
            _ => [UserIdOf(message.senderId)],
        };

    /// <summary>A single invalid message must not make the chat unusable.</summary>
    private static bool IsBroken(ChatMessage message)
    {
        try
        {
            RecordOf(message);
            return false;
        }
        catch (InvalidDataException error)
        {
            EngineLog.Warning($"A chat message of type {message.type} is left out: {error.Message}");
            return true;
        }
    }

    private static bool IsNoNewcomer(ChatMessage join) => join.senderId == BotUserId
        || UserIdOf(join.senderId) is { } id && Guilds.MyGuild?.GetClanMemberInfo(id)?.role == ClanRole.ClanLeader;

    private static bool IsRepeated(ChatMessage join) => UserIdOf(join.senderId) == MyId
        && Instance.History?.msgs.Exists(known => known.senderId == join.senderId && known.time == join.time) == true;
}
