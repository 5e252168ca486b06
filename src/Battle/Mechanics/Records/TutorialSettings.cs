namespace Gloamcraft.Battle;

/// <summary>The tutorial battles and their order.</summary>
public partial class TutorialSettings : SerializableSettings
{
    public const int InvalidAbcdGroupId = -1;

    /// <summary>In any order.</summary>
    public List<TutorialBattle> TutorialBatles = new();

    /// <summary>The ids of the battles as they are played.</summary>
    public List<int> TutorialBattlesOrder = new();

    public List<string> PossibleOpponentNames = new();
    public int MaxUsernameLength = 16;
    public int MinUsernameLength = 3;
}

[ShouldBeSerializedForBattleValidator]
public partial class TutorialBattle
{
    /// <summary>Not counted; once it is reached the tutorial is finished.</summary>
    public bool IsRigged;

    /// <summary>The name of its battle settings.</summary>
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

/// <summary>A tutorial battle with its own cards and its bot.</summary>
public partial class TutorialBattleSettings : BattleMechanicsSettings
{
    /// <summary>The player's deck in this battle; without cards the player's own is used.</summary>
    public List<SpellDefinition> userCards = new();

    public int botAvatarId = -1;
    public SinglePlayerOpponentSettings opponentSettings = new();
}
