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
}

[ShouldBeSerializedForBattleValidator]
public partial class QuestRewards
{
    public Difficulty Difficulty;
    public ChestType Chest;
    public int Gems;
    public int XP;
}

/// <summary>A quest that the server may hand out, and what counts for it.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class Quest
{
    /// <summary>Unique among all quests, rigged ones too.</summary>
    public int Id;

    public int Probability;
    public bool Repeatable;
    public Difficulty Difficulty;
    public QuestType QuestType;
    public int MinLvl;
    public int MaxLvl;
    public int Goal = 1;
    public QuestTexture TextureId;
    public SpellType Spell;
    public SpellType SourceSpell;
    public UnitType Unit;
    public UnitMask UnitMask;
    public WizardType Spellcaster;
}

/// <summary>Handed out first, in fixed batches; may carry its own reward.</summary>
public partial class RiggedQuest : Quest
{
    public bool RigReward;
    public ChestType Chest;
    public int Gems;
    public int XP;
}
