using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using QuestSettings = Gloamcraft.Battle.QuestSettings;

namespace Gloamcraft.Models;

/// <summary>The player's quests. The client advances them itself between updates from the server.</summary>
public partial class QuestModel : BaseWizardModel<QuestModel>
{
    /// <summary>Raised on the <see cref="QuestInfo"/> that has changed.</summary>
    public static readonly EventType QuestProgressUpdated = EventManager.CreateEventType();

    /// <summary>Its arguments are <see cref="RewardsEventArgs"/>.</summary>
    public static readonly EventType QuestClaimed = EventManager.CreateEventType();
    public static readonly EventType QuestClaimFailed = EventManager.CreateEventType();
    public static readonly EventType QuestRerollFailed = EventManager.CreateEventType();
    public static readonly EventType QuestSeen = EventManager.CreateEventType();

    private List<BattleQuestProgress> battleQuestProgresses = [];

    /// <summary>True if the server has been told that the player has seen the quests, and nothing has changed since.</summary>
    private bool questsMarkedAsSeen;
    private bool regenQuestsInProgress, isRerolling;

    /// <summary>In the order of the server.</summary>
    public List<QuestInfo> ActiveQuests { get; } = [];

    /// <summary>Returns a new list with one entry per slot. An empty slot is null.</summary>
    public List<QuestInfo?> QuestsBySlots =>
        [.. Enumerable.Range(0, QuestsEnabled ? QuestSettings.Slots : 0).Select(GetQuestOnSlot)];

    public ServerTime NextRegenTimestamp { get; private set; }
    public ServerTime NextRerollTimestamp { get; private set; }

    /// <summary>True when the fixed initial quests are finished. Only then can quests be replaced and new ones arrive.</summary>
    public bool RiggingComplete { get; private set; }

    public bool QuestsEnabled => Game.Settings.QuestSettings is { Enabled: true };
    public int NumOfClaimableQuests => ActiveQuests.Count(quest => quest.IsCompleted);
    public int NumOfUnseenQuests => ActiveQuests.Count(quest => !quest.Seen);
    public bool CanReroll => RiggingComplete && HasPassed(NextRerollTimestamp) && NumOfClaimableQuests < ActiveQuests.Count;
    public bool IsRegenDue => RiggingComplete && ActiveQuests.Count < QuestSettings.Slots && HasPassed(NextRegenTimestamp);

    public override void Initialize(WizardLoginResponse response) => SetQuestState(response.questState ?? new QuestState());

    public override void Subscribe() => Handlers.QuestStateUpdate.Subscribe(OnStateUpdate);

    public override void Clear()
    {
        base.Clear();
        Handlers.QuestStateUpdate.Unsubscribe(OnStateUpdate);
        questsMarkedAsSeen = false;
        regenQuestsInProgress = isRerolling = false;
        RiggingComplete = false;
        NextRegenTimestamp = 0;
        NextRerollTimestamp = 0;
        ActiveQuests.Clear();
        battleQuestProgresses.Clear();
    }

    public override void OnTick()
    {
        if (IsRegenDue)
            RegenQuests();
    }

    public QuestInfo? GetActiveQuest(int questId) => ActiveQuests.Find(quest => quest.Id == questId);

    public QuestInfo? GetQuestOnSlot(int slot) => ActiveQuests.Find(quest => quest.Slot == slot);

    /// <summary>A response without a state changes nothing.</summary>
    public void SetQuestState(QuestState? state)
    {
        if (state == null)
            return;
        ActiveQuests.Clear();
        if (QuestsEnabled)
            ActiveQuests.AddRange(state.activeQuests.Select(record => new QuestInfo(record)));
        NextRegenTimestamp = state.nextRegenTimestamp;
        NextRerollTimestamp = state.nextRerollTimestamp;
        RiggingComplete = state.riggingComplete;
        DispatchModelUpdated();
    }

    /// <summary>
    /// The event is sent to the server only if a quest counted it and its type is one that only the client can detect. The player
    /// is not told about a refusal, because he has not asked for anything.
    /// </summary>
    public void TriggerUserEvent(QuestEvent happened, bool sendToServer)
    {
        var former = ActiveQuests.ConvertAll(quest => (Quest: quest, quest.Progress));
        var isTaken = false;
        foreach (var quest in ActiveQuests)
            isTaken |= quest.TriggerEvent(happened);
        if (!sendToServer || !isTaken || !Game.Settings.QuestSettings!.EventsTriggeredByClient.Contains(happened.EventType))
            return;
        Handlers.ClientSideQuestUpdate.Commit(
            new UpdateQuestProgressRequest { questProgress = happened.ToProto() },
            putBack: () => former.ForEach(state => state.Quest.PutBack(state.Progress)), static _ => { });
    }

    /// <summary>Stores the progress, so that the menu can show later what the battle has added.</summary>
    public void CacheQuestProgressBeforeBattle() =>
        battleQuestProgresses =
            ActiveQuests.ConvertAll(quest => new BattleQuestProgress(quest.Id, quest.Progress, quest.Progress));

    /// <summary>Returns the quests that have advanced during the battle. A second call returns an empty list.</summary>
    public List<BattleQuestProgress> UpdateBattleProgressAfterBattle()
    {
        var progress = battleQuestProgresses.ConvertAll(before =>
            before with { FinalProgress = GetActiveQuest(before.QuestId)?.Progress ?? before.FinalProgress });
        battleQuestProgresses.Clear();
        return progress.FindAll(quest => quest.DiffProgress > 0);
    }

    private static bool HasPassed(ServerTime moment) => TimeUntil(moment) < TimeSpan.Zero;

    private void OnStateUpdate(int code, object? message)
    {
        foreach (var record in (message as QuestState)?.activeQuests ?? [])
            GetActiveQuest(record.questId)?.Update(record);
        DispatchModelUpdated();
    }

    public readonly record struct BattleQuestProgress(int QuestId, int InitialProgress, int FinalProgress)
    {
        public int DiffProgress => Math.Max(0, FinalProgress - InitialProgress);
    }
}
