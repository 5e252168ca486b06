namespace Gloamcraft.Battle;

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

    public virtual QuestRewards? Rewards => SettingsProvider.DefaultProvider.QuestSettings?.GetRewards(Difficulty);

    public int GemReward => Rewards?.Gems ?? 0;

    /// <summary>An id that these records do not know gets a quest that counts nothing, but can be claimed and rerolled.</summary>
    public static Quest ById(int id) =>
        SettingsProvider.DefaultProvider.QuestSettings?.FindQuestById(id) ?? new Quest { Id = id };
}

/// <summary>Handed out first, in fixed batches; may carry its own reward.</summary>
public partial class RiggedQuest : Quest
{
    public bool RigReward;
    public ChestType Chest;
    public int Gems;
    public int XP;

    public override QuestRewards? Rewards =>
        RigReward ? new QuestRewards { Difficulty = Difficulty, Chest = Chest, Gems = Gems, XP = XP } : base.Rewards;
}
