using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>The catalogue of quests, with the tables by which the server draws them.</summary>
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

    /// <summary>The events that the client reports.</summary>
    public List<UserEventType> EventsTriggeredByClient = new();

    [NonSerialized] private bool questsGenerated;

    /// <summary>The rigged ones first. Each knows by now what it counts.</summary>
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

    /// <summary>Battles on several threads may be the first to ask. A type without settings uses no filter.</summary>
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

/// <summary>Which filters a type of quest uses.</summary>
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

/// <summary>The odds of the difficulties between two player levels, in percent.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class QuestProbability
{
    public int FromLevel;
    public int ToLevel;
    public int EasyProbability;
    public int MediumProbability;
    public int HardProbability;
}

/// <summary>Rigged quests that come together; 0 for none.</summary>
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
