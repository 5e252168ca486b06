using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using QuestSettings = Gloamcraft.Battle.QuestSettings;

namespace Gloamcraft.Models;

/// <summary>The player's quests: a mirror of the server's, which advances by itself until the server speaks again.</summary>
public partial class QuestModel : BaseWizardModel<QuestModel>
{
    /// <summary>Raised on a <see cref="QuestInfo"/> itself.</summary>
    public static readonly EventType QuestProgressUpdated = EventManager.CreateEventType();

    /// <summary>With <see cref="RewardsEventArgs"/>.</summary>
    public static readonly EventType QuestClaimed = EventManager.CreateEventType();
    public static readonly EventType QuestClaimFailed = EventManager.CreateEventType();
    public static readonly EventType QuestRerollFailed = EventManager.CreateEventType();
    public static readonly EventType QuestSeen = EventManager.CreateEventType();

    private List<BattleQuestProgress> battleQuestProgresses = [];

    /// <summary>The server was told, and nothing has changed since.</summary>
    private bool questsMarkedAsSeen;
    private bool regenQuestsInProgress;

    /// <summary>In the server's order.</summary>
    public List<QuestInfo> ActiveQuests { get; } = [];

    /// <summary>A new list with an entry for each slot, none for an empty one.</summary>
    public List<QuestInfo?> QuestsBySlots =>
        [.. Enumerable.Range(0, QuestsEnabled ? QuestSettings.Slots : 0).Select(GetQuestOnSlot)];

    public ServerTime NextRegenTimestamp { get; private set; }
    public ServerTime NextRerollTimestamp { get; private set; }

    /// <summary>The fixed first quests are over. Only then are quests rerolled and refilled.</summary>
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
        (questsMarkedAsSeen, regenQuestsInProgress, RiggingComplete) = (false, false, false);
        (NextRegenTimestamp, NextRerollTimestamp) = (0, 0);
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

    /// <summary>An answer without a state changes nothing.</summary>
    public void SetQuestState(QuestState? state)
    {
        if (state == null)
            return;
        ActiveQuests.Clear();
        if (QuestsEnabled)
            ActiveQuests.AddRange(state.activeQuests.Select(record => new QuestInfo(record)));
        (NextRegenTimestamp, NextRerollTimestamp) = (state.nextRegenTimestamp, state.nextRerollTimestamp);
        RiggingComplete = state.riggingComplete;
        DispatchModelUpdated();
    }

    /// <summary>The server hears of it only if a quest took it, and it is of a type that the server cannot know of.</summary>
    public void TriggerUserEvent(QuestEvent happened, bool sendToServer)
    {
        var isTaken = false;
        foreach (var quest in ActiveQuests)
            isTaken |= quest.TriggerEvent(happened);
        if (sendToServer && isTaken && Game.Settings.QuestSettings!.EventsTriggeredByClient.Contains(happened.EventType))
            Handlers.ClientSideQuestUpdate.Ask(new UpdateQuestProgressRequest { questProgress = happened.ToProto() });
    }

    /// <summary>So that the menu can show what the battle has added.</summary>
    public void CacheQuestProgressBeforeBattle() =>
        battleQuestProgresses =
            ActiveQuests.ConvertAll(quest => new BattleQuestProgress(quest.Id, quest.Progress, quest.Progress));

    /// <summary>The quests that have advanced since; once.</summary>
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
