namespace Gloamcraft.Battle;

/// <summary>A quest that the server can assign, and the events that it counts.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class Quest
{
    /// <summary>Unique among all quests, including rigged ones.</summary>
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

    public virtual QuestRewards? Rewards => SettingsProvider.DefaultProvider.QuestSettings?.GetRewards(Difficulty);

    public int GemReward => Rewards?.Gems ?? 0;

    /// <summary>An unknown id returns a quest that counts nothing but can be claimed or replaced.</summary>
    public static Quest ById(int id) =>
        SettingsProvider.DefaultProvider.QuestSettings?.FindQuestById(id) ?? new Quest { Id = id };
}

/// <summary>A quest that is assigned before the random ones, in fixed groups. It may have its own reward.</summary>
public partial class RiggedQuest : Quest
{
    public bool RigReward;
    public ChestType Chest;
    public int Gems;
    public int XP;

    public override QuestRewards? Rewards =>
        RigReward ? new QuestRewards { Difficulty = Difficulty, Chest = Chest, Gems = Gems, XP = XP } : base.Rewards;
}
