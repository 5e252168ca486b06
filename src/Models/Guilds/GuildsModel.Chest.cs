using Gloamcraft.Protocol;
using static Gloamcraft.Models.UserPlayerPrefs;

namespace Gloamcraft.Models;

/// <summary>The chest that the guild fills together.</summary>
public sealed partial class GuildsModel
{
    /// <summary>The chest changed, ended or was claimed; also each second while one runs whose start has not been seen.</summary>
    public static readonly EventType GuildChestInfoUpdated = EventManager.CreateEventType();
    public static readonly EventType GuildChestStartedSeen = EventManager.CreateEventType();
    public static readonly EventType GuildEventUnlocked = EventManager.CreateEventType();

    /// <summary>The one that runs or is to come.</summary>
    public ClanChestInfo? CurrentChest => MyGuild?.Additional?.ClanChestInfo;
    public bool IsGuildChestInProgress => CurrentChest?.IsRunningAt(Now) ?? false;

    public bool SeenEventStarted
    {
        get => GuildsSeenEventStarted.IsStored;
        set
        {
            if (value && CurrentChest is { } chest)
                GuildsSeenEventStarted.SetLong(chest.startTime);
            else
                GuildsSeenEventStarted.Clear();
        }
    }

    /// <summary>An ended chest waits, and nothing else asks for the player's attention.</summary>
    public bool ShowClaimChestNotification =>
        MyGuild?.LastChestInfo is { } last && last.endTime <= Now && GuildValidation.CanClaimGuildChest(last)
        && !GuildSettings.ChestEventLocked(MyLevel) && (CurrentChest == null || Now < CurrentChest.teaseTime)
        && GuildChatModel.Instance.NumberOfUnreadChatNotifications == 0;

    public void MarkGuildEventUnlockedNotificationSeen() => MarkUnlockSeen(GuildChestEventUnlocked, GuildEventUnlocked);

    public void MarkChestEventStartedSeen()
    {
        if (SeenEventStarted || !IsGuildChestInProgress)
            return;
        SeenEventStarted = true;
        Dispatch(GuildChestStartedSeen);
    }

    /// <summary>Who is refused gets a toast. The cards among the rewards are the caller's to hand over.</summary>
    public void ClaimGuildChest(ClanChestInfo? chest, Action<List<Reward>>? onDone, Action? onRefused = null) =>
        Handlers.ClaimGuildChest.Ask(new SimpleRequest(), answer =>
        {
            if (!Succeeded(answer.status, "guild_chest_claim_error"))
            {
                onRefused?.Invoke();
                return;
            }
            chest?.Enlist(MyId).claimedChest = true;
            UserModel.Instance.AwaitReveal(answer.rewards);
            onDone?.Invoke(answer.rewards);
            Dispatch(GuildChestInfoUpdated);
        });

    /// <summary>None takes the present chest away.</summary>
    public void UpdateClanChestInfo(ClanChestInfo? clanChestInfo)
    {
        // The next chest may be announced before the second in which this client sees the end of the present one.
        if (CurrentChest is { } filled && filled.startTime <= Now && filled.startTime < clanChestInfo?.startTime)
            KeepAsLast(filled);
        MyGuild?.Additional?.UpdateClanChestInfo(clanChestInfo);
        Dispatch(GuildChestInfoUpdated);
    }

    private void KeepAsLast(ClanChestInfo chest)
    {
        MyGuild!.LastChestInfo = chest;
        MyGuild.Additional!.UpdateClanChestInfo(null);
    }

    private void WatchChest()
    {
        if (CurrentChest is not { } chest)
            return;
        if (chest.endTime <= Now)
        {
            KeepAsLast(chest);
            Dispatch(GuildChestInfoUpdated);
        }
        if (SeenEventStarted && !(IsGuildChestInProgress && GuildsSeenEventStarted.GetLong() == chest.startTime))
            SeenEventStarted = false;
        if (IsGuildChestInProgress && !SeenEventStarted)
            Dispatch(GuildChestInfoUpdated);
    }
}
