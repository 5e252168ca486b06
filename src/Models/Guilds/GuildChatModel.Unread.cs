using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Models;

/// <summary>How far the player has read, which the device remembers.</summary>
public sealed partial class GuildChatModel
{
    public event Action? MessageUnreadChanged;
    public event Action? CardRequestUnreadChanged;

    /// <summary>0 before the first message was seen.</summary>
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

    /// <summary>New lines, new friendly battles, and news of the guild's chest.</summary>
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

    /// <summary>What was read in one guild says nothing about the next.</summary>
    internal static void ForgetWhatWasRead()
    {
        UserPlayerPrefs.GuildChatLastReadMessageTime.Clear();
        UserPlayerPrefs.GuildCardDonationsLastReadTime.Clear();
        UserPlayerPrefs.GuildCardRequestsLastReadTime.Clear();
    }

    /// <summary>What was said before the player came is no news.</summary>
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
