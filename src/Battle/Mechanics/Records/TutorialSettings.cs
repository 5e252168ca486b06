namespace Gloamcraft.Battle;

/// <summary>The tutorial battles and the order in which they are played.</summary>
public partial class TutorialSettings : SerializableSettings
{
    public const int InvalidAbcdGroupId = -1;

    /// <summary>The order of this list has no meaning. <see cref="TutorialBattlesOrder"/> defines the playing order.</summary>
    public List<TutorialBattle> TutorialBatles = new();

    /// <summary>The ids of the battles in playing order.</summary>
    public List<int> TutorialBattlesOrder = new();

    public List<string> PossibleOpponentNames = new();
    public int MaxUsernameLength = 16;
    public int MinUsernameLength = 3;
}

[ShouldBeSerializedForBattleValidator]
public partial class TutorialBattle
{
    /// <summary>This battle is not counted as progress. Reaching it finishes the tutorial.</summary>
    public bool IsRigged;

    /// <summary>The name of the record with this battle's settings.</summary>
    public string? BattleName;

    public int Id;
    public TutorialReward TutorialReward = new();
}

[ShouldBeSerializedForBattleValidator]
public partial class TutorialReward
{
    public int SoftCurrency;
    public int HardCurrency;
    public int Rating;
    public int Experience;
    public ChestType ChestType;
    public int ChestSoftCurrency;
    public int ChestHardCurrency;
    public List<SpellReward> SpellRewards = new();
    public RandomCardReward RandomCardReward = new();
    public List<UpgradeCurrencyReward> UpgradeCurrencyRewards = new();
}

/// <summary>The settings of a tutorial battle with its own cards and bot.</summary>
public partial class TutorialBattleSettings : BattleMechanicsSettings
{
    /// <summary>The player's deck in this battle. If it is empty, the player's own deck is used.</summary>
    public List<SpellDefinition> userCards = new();

    public int botAvatarId = -1;
    public SinglePlayerOpponentSettings opponentSettings = new();
}
