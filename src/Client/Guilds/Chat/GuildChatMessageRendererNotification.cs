using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A line that reports an event in the guild: its creation, or a member who has joined, left or changed roles.</summary>
public sealed class GuildChatMessageRendererNotification : NRenderer
{
    private const string Join = "ui_guilds_notice_join", Leave = "ui_guilds_notice_leave", Kick = "ui_guilds_notice_kick";

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static long MyId => UserModel.Instance.UserId;

    /// <summary>Returns the text and the name of the sprite behind it.</summary>
    internal static (string Text, string Cloth) Describe(ChatMessage message) => (ChatMessageType)message.type switch
    {
        ChatMessageType.ClanCreatedMessage =>
            (Say("clan_created_message_new", Guilds.MyGuild?.Name ?? "", NameOf(Guilds.MyGuild?.FounderId ?? 0)), Join),
        ChatMessageType.PromotionMessage => Describe(message.DecodeParameter<PromotionMessageParams>()),
        ChatMessageType.JoinMessage when GuildChatModel.UserIdOf(message.senderId) == MyId =>
            (Say("join_message_self", Guilds.MyGuild?.Name ?? ""), Join),
        ChatMessageType.JoinMessage => (DescribeJoin(JoinMessages.SendersOf(message)), Join),
        _ => ("Unknown message", Leave),
    };

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is ChatMessage message)
            (MainLabel!.Label!.Text, Background!.Sprite!.SpriteName) = Describe(message);
    }

    private static string DescribeJoin(IReadOnlyList<string> senders)
    {
        string first = NameOf(senders[0]), last = NameOf(senders[^1]);
        return senders.Count switch
        {
            1 => Say("join_message", first),
            2 => Say("join_message_two", first, last),
            _ => Say("join_message_many", first, (senders.Count - 1).ToStringLookup()),
        };
    }

    private static (string, string) Describe(PromotionMessageParams change)
    {
        var initiator = NameOf(change.initiatorUserId);
        var target = NameOf(change.userId);
        var isMe = change.userId == MyId;
        if (change.newPosition == ClanRole.ClanOutcast)
        {
            return change.userId == change.initiatorUserId
                ? (Say("leave_message", target), Leave)
                : (isMe ? Say("kick_message_self") : Say("kick_message_new", initiator, target), Kick);
        }
        var (deed, cloth) = change.newPosition == ClanRole.ClanRegular ? ("demoted", Leave) : ("promotion", Join);
        var role = GuildTexts.Role(change.newPosition);
        return (isMe ? Say(deed + "_message_self", role) : Say(deed + "_message_new", initiator, target, role), cloth);
    }

    private static string NameOf(string senderId) => Guilds.GetSenderUser(senderId).name ?? "";

    private static string NameOf(long userId) => Guilds.GetSenderUser(userId).name ?? "";

    private static string Say(string key, params string[] names) => NLocalization.Get("guild_chat_" + key, names);
}
