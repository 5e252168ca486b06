using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using DeliveryCondition = Gloamcraft.Battle.DeliveryCondition;
using QuestSettings = Gloamcraft.Battle.QuestSettings;

namespace Gloamcraft.Server;

/// <summary>
/// One player's quests. New players get fixed batches of quests, one after the other. Later quests are drawn at random.
/// </summary>
internal sealed class QuestBook(Player player)
{
    public QuestState State => player.State.questState!;

    public QuestSettings Rules => player.Transaction.Mechanics.QuestSettings is { Enabled: true } rules ? rules : new();

    private History Past => player.Record<History>();

    public QuestInfo? Find(int id) => State.activeQuests.Find(quest => quest.questId == id);

    public static bool IsCompleted(QuestInfo quest) => quest.progress >= Quest.ById(quest.questId).Goal;

    /// <summary>Counts an event for all active quests. Returns whether any quest needed it.</summary>
    public bool Advance(QuestEvent happened)
    {
        var isTaken = false;
        foreach (var active in State.activeQuests)
        {
            var quest = Quest.ById(active.questId);
            var progress = active.progress;
            isTaken |= quest.Advance(ref progress, happened);
            active.progress = Math.Min(progress, quest.Goal);
        }
        return isTaken;
    }

    public void Push() => player.Push(Handlers.QuestStateUpdate, State);

    /// <summary>
    /// Gives out the next fixed batch if the current one is done. After the last batch, the first random quests are drawn.
    /// </summary>
    public void ContinueRigging()
    {
        if (!Rules.Enabled || State.riggingComplete || State.activeQuests.Count > 0)
            return;
        if (Past.Batches >= Rules.RiggedQuestBatches.Count)
        {
            EndRigging();
            return;
        }
        foreach (var id in Rules.RiggedQuestBatches[Past.Batches++].QuestIds)
            HandOut(id, State.activeQuests.Count);
    }

    public void EndRigging()
    {
        State.activeQuests.Clear();
        State.riggingComplete = Rules.Enabled;
        Refill();
    }

    /// <summary>Fills every empty slot. The next refill is at the same time for all players.</summary>
    public void Refill()
    {
        for (var slot = 0; slot < QuestSettings.Slots; slot++)
        {
            if (!State.activeQuests.Exists(quest => quest.slot == slot) && Draw() is { } drawn)
                HandOut(drawn.Id, slot);
        }
        long interval = Rules.HoursForQuestRegeneration * UnixTime.Hour, now = player.Now + UnixTime.ClockLeeway;
        State.nextRegenTimestamp = now - now % interval + interval;
    }

    /// <summary>Replaces the quest by a random one. Returns null if no other quest is available to the player.</summary>
    public QuestInfo? Reroll(QuestInfo unwanted)
    {
        if (Draw() is not { } drawn)
            return null;
        State.nextRerollTimestamp = player.Now + Rules.HoursForQuestReroll * UnixTime.Hour;
        return HandOut(drawn.Id, unwanted.slot);
    }

    /// <summary>Puts the quest into the slot, and removes the one that was there.</summary>
    public QuestInfo HandOut(int id, int slot)
    {
        State.activeQuests.RemoveAll(quest => quest.slot == slot || quest.questId == id);
        State.activeQuests.Add(new QuestInfo { questId = id, slot = slot });
        return State.activeQuests[^1];
    }

    public List<Reward> Claim(QuestInfo completed)
    {
        var quest = Quest.ById(completed.questId);
        State.activeQuests.Remove(completed);
        if (!quest.Repeatable)
            Past.Done.Add(quest.Id);
        ContinueRigging();
        return quest.Rewards is { } pay ? [.. player.OpenChest(pay.Chest), .. player.Grant(Rewards.Gems(pay.Gems))] : [];
    }

    public bool Suits(Quest quest) => quest.DelieveryConditions.TrueForAll(Meets) && !Past.Done.Contains(quest.Id);

    /// <summary>
    /// Draws a difficulty with the probabilities for the player's level, and then a quest of that difficulty by its weight. All
    /// active quests have different types.
    /// </summary>
    private Quest? Draw()
    {
        var taken = State.activeQuests.ConvertAll(active => Quest.ById(active.questId).QuestType);
        var open = Rules.AllQuests.Where(quest => quest.Probability > 0 && !taken.Contains(quest.QuestType) && Suits(quest))
            .ToList();
        if (open.Count == 0)
            return null;
        var difficulty = DrawDifficulty();
        if (open.Exists(quest => quest.Difficulty == difficulty))
            open.RemoveAll(quest => quest.Difficulty != difficulty);
        return player.Transaction.Random.Weighted([.. open.Select(quest => (quest, (float)quest.Probability))]);
    }

    private Difficulty DrawDifficulty()
    {
        if (Rules.QuestDropProbabilities.Find(row => IsOfLevel(row.FromLevel, row.ToLevel)) is not { } odds)
            return Difficulty.Easy;
        return player.Transaction.Random.Weighted(
            (Difficulty.Easy, odds.EasyProbability),
            (Difficulty.Medium, odds.MediumProbability),
            (Difficulty.Hard, odds.HardProbability));
    }

    private bool IsOfLevel(int? lowest, int? highest) => lowest <= player.Info.level && player.Info.level <= highest;

    private bool Meets(DeliveryCondition condition) => condition.Type switch
    {
        DeliveryConditionType.LevelCondition =>
            IsOfLevel(condition[ParameterKey.LowerLimit].Number, condition[ParameterKey.UpperLimit].Number),
        DeliveryConditionType.SpellOwnedCondition => player.Card(condition[ParameterKey.SpellType].Number!.Value) != null,
        DeliveryConditionType.WizardUnlocked => condition[ParameterKey.IsUnlocked] == player.State.wizards.Exists(
            wizard => condition[ParameterKey.UserWizard] == wizard.wizardType && BattleSetup.IsUnlocked(player, wizard)),
        _ => false,
    };

    [StoredAs("QuestBook.History")]
    internal sealed class History
    {
        /// <summary>How many of the fixed batches were given out.</summary>
        [JsonPropertyName("Batches")] public int Batches;

        /// <summary>Completed quests that cannot be repeated.</summary>
        [JsonPropertyName("Done")] public HashSet<int> Done = [];
    }
}
