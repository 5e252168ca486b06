namespace Gloamcraft.Battle;

public enum WizardPlayerType
{
    HumanLocal = 0,
    HumanRemote = 1,
    Ai = 2,
    Simulator = 3,
    Test = 4,
}

/// <summary>The input data for one side of a battle.</summary>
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

    public PlayerInitializationData()
    {
    }

    /// <summary>
    /// Creates a side from the server's description. A caller with its own objects for the wizard and the player can pass
    /// them.
    /// </summary>
    public PlayerInitializationData(
        BattleParticipantInfo participant, BattleMechanicsSettings settings, long loggedInUserId = 0,
        BattleWizardInfo? wizard = null, BattleUserInfo? userInfo = null)
    {
        if (participant.wizard == null)
        {
            EngineLog.Error("playerInfo.wizard is null - this should not happen");
            return;
        }
        var user = participant.userInfo ?? new();
        MetaDeckType = participant.metaDeckType;
        FirstWinOfADay = participant.isFirstWinToday;
        Wizard = wizard ?? new BattleWizardInfo(participant.wizard);
        UserInfo = userInfo ?? new BattleUserInfo(user);
        QuestIds.AddRange(participant.activeQuestIds);
        WizardHealth = settings.WizardHP;
        CardsInHand = settings.CardsInHandPlayer;
        StartCardsInHand = settings.StartCardsInHand;
        PlayerType = participant.isBot ? WizardPlayerType.Ai
            : user.userId == loggedInUserId ? WizardPlayerType.HumanLocal
            : WizardPlayerType.HumanRemote;
        AiBrain = SettingsProvider.DefaultProvider.GetBrainByOpponentLevel(
            user.arenaLevel, participant.difficulty, participant.metaDeckType);
        ClanName = participant.clanName;
        IsLiveEventBattle = participant.isLiveEventBattle;
    }

    public WizardType WizardType => Wizard?.WizardType ?? default;
    public bool IsBot => PlayerType == WizardPlayerType.Ai;

    /// <summary>Creates the player object that controls this side.</summary>
    public WizardPlayer CreateWizardPlayer(BattleSimulator simulator, CreepOwner owner) => PlayerType switch
    {
        WizardPlayerType.HumanLocal => new HumanWizardPlayer(this, simulator, owner),
        WizardPlayerType.HumanRemote => new RemoteWizardPlayer(this, simulator, owner),
        WizardPlayerType.Ai => new AIWizardPlayer(this, simulator, owner, AiBrain),
        WizardPlayerType.Simulator => new SimulatorWizardPlayer(this, simulator, owner),
        WizardPlayerType.Test => new WizardPlayer(this, simulator, owner),
        _ => throw new ArgumentOutOfRangeException(nameof(PlayerType), PlayerType, null),
    };
}
