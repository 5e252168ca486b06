using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>All quests, and the tables with which the server selects them.</summary>
public partial class QuestSettings : SerializableSettings
{
    public const int Slots = 3;

    public bool Enabled;
    public List<RiggedQuest> RiggedQuests = new();
    public List<Quest> Quests = new();
    public List<RiggedQuestTiming> RiggedQuestBatches = new();
    public List<QuestProbability> QuestDropProbabilities = new();
    public List<QuestRewards> rewards = new();
    public List<QuestTypeSettings> QuestTypeSettings = new();
    public int HoursForQuestRegeneration = 24;
    public int HoursForQuestReroll = 24;

    /// <summary>The events that the client reports to the server.</summary>
    public List<UserEventType> EventsTriggeredByClient = new();

    [NonSerialized] private bool questsGenerated;

    /// <summary>Rigged quests come first. The conditions of each quest are generated before they are returned.</summary>
    public IEnumerable<Quest> AllQuests
    {
        get
        {
            GenerateQuestConditions();
            return RiggedQuests.Concat(Quests);
        }
    }

    public Quest? FindQuestById(int id) => AllQuests.FirstOrDefault(quest => quest.Id == id);

    public QuestRewards? GetRewards(Difficulty difficulty) => rewards.Find(reward => reward.Difficulty == difficulty);

    /// <summary>
    /// Battles on several threads may call this at the same time. A quest type without settings uses no filters.
    /// </summary>
    private void GenerateQuestConditions()
    {
        lock (Quests)
        {
            if (questsGenerated)
                return;
            foreach (var quest in RiggedQuests.Concat(Quests))
                quest.GenerateConditions(QuestTypeSettings.Find(type => type.QuestType == quest.QuestType) ?? new());
            questsGenerated = true;
        }
    }
}

/// <summary>The filters that a type of quest uses.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class QuestTypeSettings
{
    public QuestType QuestType;
    public bool UseWizardType;
    public bool UseSpellType;
    public bool UseSourceSpellType;
    public bool UseUnitType;
    public bool AlwaysShowSourceSpellType;
}

/// <summary>The probabilities of the difficulties for a range of player levels, in percent.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class QuestProbability
{
    public int FromLevel;
    public int ToLevel;
    public int EasyProbability;
    public int MediumProbability;
    public int HardProbability;
}

/// <summary>The group of rigged quests that are assigned together, or 0.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class RiggedQuestTiming
{
    public int FirstQuestId;
    public int SecondQuestId;
    public int ThirdQuestId;

    public IEnumerable<int> QuestIds => new[] { FirstQuestId, SecondQuestId, ThirdQuestId }.Where(id => id != 0);
}

[ShouldBeSerializedForBattleValidator]
public partial class QuestRewards
{
    public Difficulty Difficulty;
    public ChestType Chest;
    public int Gems;
    public int XP;
}
