using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Models;

/// <summary>Tracks which messages the player has read. This is stored on the device.</summary>
public sealed partial class GuildChatModel
{
    public event Action? MessageUnreadChanged;
    public event Action? CardRequestUnreadChanged;

    /// <summary>0 until the player has seen the first message.</summary>
    public ulong GuildChatLastReadMessageTime
    {
        get => (ulong)UserPlayerPrefs.GuildChatLastReadMessageTime.GetLong();
        set => UserPlayerPrefs.GuildChatLastReadMessageTime.SetULong(value);
    }

    public ulong GuildCardRequestsLastReadTime
    {
        get => (ulong)UserPlayerPrefs.GuildCardRequestsLastReadTime.GetLong();
        set => UserPlayerPrefs.GuildCardRequestsLastReadTime.SetULong(value);
    }

    /// <summary>Counts new messages, new friendly battles and changes of the guild chest.</summary>
    public int NumberOfUnreadChatNotifications
    {
        get
        {
            var lastRead = GuildChatLastReadMessageTime;
            if (!Guilds.IsInGuild || lastRead == 0)
                return 0;
            var lines = History?.msgs.Count(message => message.time > lastRead && ShouldDisplayMessage(message)) ?? 0;
            var battles = Guilds.BattleRequests?.Count(
                request => request.status == ChallengeStatus.ChallengeAccepted && (ulong)request.time > lastRead) ?? 0;
            return lines + battles + UnseenChestNews;
        }
    }

    private static int UnseenChestNews => GuildsModel.GuildSettings.ChestEventLocked(UserModel.Instance.Level)
        ? 0
        : (UserPlayerPrefs.GuildChestEventUnlocked.IsStored ? 0 : 1)
            + (Guilds.IsGuildChestInProgress && !Guilds.SeenEventStarted ? 1 : 0)
            + GuildChestContributionModel.Instance.RecalculatePointsDiff();

    public void RefreshLastUnreadChatMessage(ChatMessage message)
    {
        if (message.time < GuildChatLastReadMessageTime)
            return;
        GuildChatLastReadMessageTime = message.time;
        MessageUnreadChanged?.Invoke();
    }

    public void RefreshLastUnreadCardRequest(CardRequestInfo cardRequestInfo)
    {
        if ((ulong)cardRequestInfo.timestamp < GuildCardRequestsLastReadTime)
            return;
        GuildCardRequestsLastReadTime = (ulong)cardRequestInfo.timestamp;
        CardRequestUnreadChanged?.Invoke();
    }

    public void RefreshLastUnreadCardDonation()
    {
        long now = Game.Clock.CurrentTime;
        if (now < UserPlayerPrefs.GuildCardDonationsLastReadTime.GetLong())
            return;
        UserPlayerPrefs.GuildCardDonationsLastReadTime.SetLong(now);
        CardRequestUnreadChanged?.Invoke();
    }

    /// <summary>The read state of one guild does not apply to the next.</summary>
    internal static void ForgetWhatWasRead()
    {
        UserPlayerPrefs.GuildChatLastReadMessageTime.Clear();
        UserPlayerPrefs.GuildCardDonationsLastReadTime.Clear();
        UserPlayerPrefs.GuildCardRequestsLastReadTime.Clear();
    }

    /// <summary>Messages from before the player joined do not count as unread.</summary>
    private void ReadAllOnFirstVisit(ChatHistory history)
    {
        if (GuildChatLastReadMessageTime == 0 && history.msgs is [.., var last])
            RefreshLastUnreadChatMessage(last);
        if (GuildCardRequestsLastReadTime == 0
            && history.msgs.Select(RecordOf).OfType<CardRequestInfo>().LastOrDefault() is { } request)
        {
            RefreshLastUnreadCardRequest(request);
        }
    }
}
