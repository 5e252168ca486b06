namespace Gloamcraft.Client;

/// <summary>What the badges of guilds share. Those of pages mark news as seen by being read while their page is shown.</summary>
public abstract class GuildBadge : GameNotificationWrapper
{
    protected static GuildsModel Guilds => GuildsModel.Instance;
    protected static GuildChatModel Chat => GuildChatModel.Instance;

    /// <summary>Those that the player has the right to answer.</summary>
    protected static int JoinRequestCount => Guilds.UserIsLeaderOrCoLeader ? Guilds.JoinRequests?.Count ?? 0 : 0;

    /// <summary>The guild model forgets its listeners at each login.</summary>
    protected void Watch(params ReadOnlySpan<EventType> changes)
    {
        foreach (var change in changes)
            Guilds.Subscribe(change, Signal);
    }

    /// <summary>Unread lines, friendly battles and the chest. The chat keeps its listeners from one login to the next.</summary>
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
