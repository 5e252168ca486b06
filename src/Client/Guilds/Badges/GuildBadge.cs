namespace Gloamcraft.Client;

/// <summary>
/// The base of all guild badges. A page marks its news as seen when the badge is read while that page is shown.
/// </summary>
public abstract class GuildBadge : GameNotificationWrapper
{
    protected static GuildsModel Guilds => GuildsModel.Instance;
    protected static GuildChatModel Chat => GuildChatModel.Instance;

    /// <summary>The number of join requests that the player is allowed to answer.</summary>
    protected static int JoinRequestCount => Guilds.UserIsLeaderOrCoLeader ? Guilds.JoinRequests?.Count ?? 0 : 0;

    /// <summary>Subscribes to events of the guild model. The model removes its listeners at each login.</summary>
    protected void Watch(params ReadOnlySpan<EventType> changes)
    {
        foreach (var change in changes)
            Guilds.Subscribe(change, Signal);
    }

    /// <summary>
    /// Subscribes to unread messages, friendly battles and the chest. The chat keeps its listeners after a new login.
    /// </summary>
    protected void WatchChat()
    {
        Chat.MessageUnreadChanged -= Signal;
        Chat.MessageUnreadChanged += Signal;
        Chat.NewMessage -= SignalWrapper;
        Chat.NewMessage += SignalWrapper;
        GuildChestContributionModel.Instance.Unsubscribe(GuildChestContributionModel.DiffPointsUpdated, Signal);
        GuildChestContributionModel.Instance.Subscribe(GuildChestContributionModel.DiffPointsUpdated, Signal);
        Watch(GuildsModel.GuildBattleRequestUpdated, GuildsModel.GuildEventUnlocked, GuildsModel.GuildChestInfoUpdated,
            GuildsModel.GuildChestStartedSeen);
    }

    protected void WatchDonations()
    {
        Chat.CardRequestUnreadChanged -= Signal;
        Chat.CardRequestUnreadChanged += Signal;
        Watch(GuildsModel.CardDonationRequestUpdated, GuildsModel.CardDonationsUnlocked, GuildsModel.CardDonationRequestSent);
    }

    protected void WatchMembers() =>
        Watch(GuildsModel.GuildMembershipChanged, GuildsModel.GuildInfoUpdated, GuildsModel.JoinRequestUpdated);

    private void SignalWrapper(Protocol.ChatMessage message) => Signal();
}
