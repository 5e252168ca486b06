namespace Gloamcraft.Battle;

public enum WizardPlayerType
{
    HumanLocal = 0,
    HumanRemote = 1,
    Ai = 2,
    Simulator = 3,
    Test = 4,
}

/// <summary>A wizard with its deck, as a battle needs it. The client's record of a wizard derives from it.</summary>
public class BattleWizardInfo
{
    public WizardType WizardType;
    public virtual List<SpellDefinition> CardsReadonly { get; } = new();
}

/// <summary>What a battle knows about a player. The client's record of a player derives from it.</summary>
public class BattleUserInfo
{
    public long UserId;
    public virtual string? UserName { get; set; }
    public virtual int AvatarId { get; set; }
    public virtual int Level { get; set; }
}

/// <summary>One side's input to a battle.</summary>
public sealed partial class PlayerInitializationData
{
    public BattleWizardInfo? Wizard;
    public BattleUserInfo? UserInfo;
    public NFloat WizardHealth;
    public NFloat? WizardDamage;
    public readonly List<int> QuestIds = new();
    public int CardsInHand;
    public int StartCardsInHand;
    public WizardPlayerType PlayerType;
    public BrainMechanicsSettings? AiBrain;
    public bool EnabledShuffling = true;
    public bool FirstWinOfADay;
    public string? ClanName;
    public bool IsLiveEventBattle;
    public MetaDeckType MetaDeckType;

    public WizardType WizardType => Wizard?.WizardType ?? default;
    public bool IsBot => PlayerType == WizardPlayerType.Ai;

    /// <summary>The player that drives this side.</summary>
    [Shell]
    public WizardPlayer CreateWizardPlayer(BattleSimulator simulator, CreepOwner owner) => new(this, simulator, owner);
}
