using Gloamcraft.Protocol;
using static Gloamcraft.Models.UserPlayerPrefs;

namespace Gloamcraft.Models;

/// <summary>The chest that all members of the guild fill together.</summary>
public sealed partial class GuildsModel
{
    /// <summary>
    /// Raised when the chest has changed, ended or been claimed. While a chest is running whose start the player has not
    /// seen, it is also raised every second.
    /// </summary>
    public static readonly EventType GuildChestInfoUpdated = EventManager.CreateEventType();
    public static readonly EventType GuildChestStartedSeen = EventManager.CreateEventType();
    public static readonly EventType GuildEventUnlocked = EventManager.CreateEventType();

    /// <summary>The chest that is running or announced.</summary>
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

    /// <summary>True when an ended chest can be claimed and nothing else requires the player's attention.</summary>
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

    /// <summary>Shows a toast if the server refuses. The caller must add the cards among the rewards to the collection.</summary>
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

    /// <summary>Null removes the current chest.</summary>
    public void UpdateClanChestInfo(ClanChestInfo? clanChestInfo)
    {
        // The next chest may be announced before this client has noticed the end of the current one.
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
