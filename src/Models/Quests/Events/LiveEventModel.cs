using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The player's live event: the last state from the server, and what the client derives from it and the clock. Entry, wins,
/// lives and payment change it only through a new state from the server.
/// </summary>
public sealed partial class LiveEventModel : BaseWizardModel<LiveEventModel>
{
    private const int LeastCardsToJoin = 7;

    /// <summary>Its subscriptions remain after a new login.</summary>
    public readonly NDelegate EventEnded = new();

    private LiveEventState liveEventState = LiveEventUtil.NullState;

    /// <summary>The state at the last tick.</summary>
    private State clientState;

    public enum State
    {
        NotStartedYet = 0,
        Active = 1,
        Ended = 2,
    }

    public bool IsClaimingRewards { get; set; }

    /// <summary>Not sent to the server.</summary>
    public bool DeclinedExtraLife { get; set; }

    /// <summary>True from the moment the player has entered until the chest is claimed.</summary>
    public bool IsActive => liveEventState.isActive;

    public LiveEventType EventType => Settings.eventType;
    public int CurrentProgress => liveEventState.currentProgress;
    public int MaxProgress => Settings.maxProgress;
    public int CurrentFails => liveEventState.currentFails;
    public int OriginalMaxFails => Settings.maxFails;
    public bool BoughtExtraLife => liveEventState.hasExtraLife;
    public int MaxFails => liveEventState.Lives;

    public long StartTime => Settings.startTime;
    public long EndTime => Settings.endTime;
    public bool EventCanStart => liveEventState.HasBegun(Now);
    public bool EventExpired => liveEventState.HasExpired(Now);
    public State CurrentState => !EventCanStart ? State.NotStartedYet : EventExpired ? State.Ended : State.Active;
    public TimeSpan TimeUntilEventStarts => TimeUntil(StartTime);
    public TimeSpan TimeUntilEventEnds => TimeUntil(EndTime);

    public bool IsMaxedOut => liveEventState.IsMaxedOut;
    public bool SpentAllNormalLives => liveEventState.SpentAllNormalLives;
    public bool MaxFailsReached => liveEventState.MaxFailsReached;
    public bool NeedsToClaimReward => liveEventState.IsFinished(Now);
    public bool CanStartBattle => liveEventState.CanFight(Now, DeckSlots);
    public bool CanBuyExtraLife => liveEventState.CanBuyExtraLife(Now);
    public bool AskClientToBuyExtraLife => CanBuyExtraLife && CurrentFails == OriginalMaxFails && !DeclinedExtraLife;

    public CurrencyTransaction CurrentPrice => liveEventState.EntryPrice;
    public bool CanEnterFree => CurrentPrice is { hardCurrency: 0, softCurrency: 0 };
    public CurrencyTransaction ExtraLifePrice => liveEventState.ExtraLifePrice;

    public bool HasUnclaimedMilestoneRewards => MilestoneRewardFor(CurrentProgress) is { } reached && !IsClaimed(reached);

    public bool CanJoinLiveEvent =>
        TutorialsModel.Instance.AreAllTutorialBattlesFinished && EventType != LiveEventType.UndefinedEventType
        && CardModel.Instance.UnlockedCards.Count >= LeastCardsToJoin;

    public string LocalizationKey => Settings.eventName;

    /// <summary>Identifies the event's pictures and its audio switch.</summary>
    public string Key => string.IsNullOrEmpty(Settings.eventSkin) ? Settings.eventName : Settings.eventSkin;

    public string TitleKey => "live_event_title_" + LocalizationKey;
    public string DescriptionKey => "live_event_description_" + LocalizationKey;
    public string Title => NLocalization.Get(TitleKey);
    public string Description => NLocalization.Get(DescriptionKey);

    private static long Now => Game.Clock.CurrentTime;
    private Protocol.LiveEventSettings Settings => liveEventState.settings!;

    public LiveEventsChestReward? ChestRewardFor(int progress) => liveEventState.ChestRewardFor(progress);

    public LiveEventsMilestoneReward? MilestoneRewardFor(int progress) =>
        Settings.milestoneRewards.Find(milestone => milestone.targetProgress == progress);

    public bool IsClaimed(LiveEventsMilestoneReward reward) => liveEventState.maxClaimedMilestoneReward >= reward.targetProgress;

    public void ClearClientState()
    {
        IsClaimingRewards = false;
        DeclinedExtraLife = false;
    }

    public override void Initialize(WizardLoginResponse response) => Hold(response.liveEventState);

    public override void Subscribe() => Handlers.LiveEventBroadcast.Subscribe(OnLiveEventBroadcast);

    public override void Clear()
    {
        base.Clear();
        clientState = State.NotStartedYet;
        Hold(null);
        World.Unsubscribe(Handlers.LiveEventBroadcast.Code, OnLiveEventBroadcast);
        ClearClientState();
        isEntering = isBuyingLife = false;
    }

    public override void OnTick()
    {
        var state = CurrentState;
        if (state == clientState)
            return;

        clientState = state;
        DispatchModelUpdated();
        if (state == State.Ended)
            EventEnded.Dispatch();
    }

    private void Hold(LiveEventState? state) => liveEventState = state?.settings == null ? LiveEventUtil.NullState : state;

    private void OnLiveEventBroadcast(int handlerCode, object? message)
    {
        if (message is not LiveEventState state)
            return;

        Hold(state);
        DispatchModelUpdated();
    }
}
