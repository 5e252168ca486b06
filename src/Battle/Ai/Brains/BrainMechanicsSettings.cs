/*
 * Gathers a bot's tuning values with their defaults. AIWizardPlayer builds its think timer from
 * two of them and passes the whole object to WizardAgent, while AIBrainV4 reads the nested card
 * settings. When BrainDeterministic is set, each peer computes the bot itself, so the peers need
 * equal values here or their bots could choose differently.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The tuning of one kind of bot: how it decides, and how it scores each card. The settings of each card are declared next to
/// the card's scoring code. A card without settings is never played.
/// </summary>
public partial class BrainMechanicsSettings : SerializableSettings
{
    public NFloat ThinkInterval = 0.5f;
    /// <summary>
    /// The constructor of AIWizardPlayer passes this and ThinkIntervalEnd, not ThinkInterval, to
    /// the think timer.
    /// </summary>
    public NFloat ThinkIntervalStart = 3;
    public NFloat ThinkIntervalEnd = 7;
    public NFloat RandomNoisePower = 0.2f;
    public NFloat MissingManaFactor = 0.5f;
    public NFloat WizardDangerArea = 3;
    public NFloat WizardDangerAreaForwoardOffset = 1.5f;
    public NFloat AdditionForHealer = 100;
    public NFloat MultiplierForHeal = 1;
    public NFloat MultiplierForAttack = 3;
    public NFloat DeltaAttackRange = 2;
    public NFloat EveryAliveCreepAddition = 53;
    public NFloat NearOpponentWizardHealAdditionMultiplier = 1;
    public NFloat NearOpponentInjuredWizardAddition = 76;
    public NFloat NearOpponentWizardAddition = 38;
    public NFloat OpponentWizardInjured = 0.4f;
    public int NumOfCardsInHand = 12;
    public bool KillWizardWithSpellIsPossible;
    public NFloat ManaGenerationDivider = 1;
    public int MinimumRating = 100;
    public NFloat SpawnerMultiplier = 0.3f;
    public NFloat ModularBehaviourTreeProbability = 0.5f;
    public NFloat ForceOneLaneBehaviourProbability = 0.5f;
    /// <summary>
    /// Without an initializer this starts at 0, as does ProbabilityForSuboptimalPlay.
    /// </summary>
    public NFloat ProbabilityForTurnSkip;
    /// <summary>
    /// The archer, tank and swordsman defaults sum to 1 (0.4 + 0.3 + 0.3), so raising one means
    /// lowering another to keep that total.
    /// </summary>
    public NFloat ProbabilityForArcherSpawn = 0.4f;
    public NFloat ProbabilityForTankSpawn = 0.3f;
    public NFloat ProbabilityForSwordsmanSpawn = 0.3f;
    public NFloat ProbabilityForSuboptimalPlay;
    public int BestIdeaHowGoodItIsThreshold = -30;
    public NFloat ForceOneLaneHowGoodItIsBoost = 300;
    /// <summary>
    /// The four lane defaults down to SmartPickLaneForSpawnBehaviour also sum to 1 (0.3 + 0.2 + 0.2
    /// + 0.3).
    /// </summary>
    public NFloat PickAlwaysSameLaneBehaviourProbability = 0.3f;
    public NFloat AlternateLanesBehaviourProbability = 0.2f;
    public NFloat PickRandomLaneForSpawnBehaviour = 0.2f;
    public NFloat SmartPickLaneForSpawnBehaviour = 0.3f;
    public NFloat PickRandomGuardianForSpawnBehaviour = 0.5f;
    public NFloat PickAlwaysSameGuardianForSpawnBehaviour = 0.5f;
    public bool SmartLanePickIsOffensive = true;
    public NFloat AOEStunMultiplierAddition = 0.7f;
    public NFloat AOEStunChargeMultiplierAddition = 1.5f;
    public NFloat AOEGuardianBuffedMultiplierAddition = 1.5f;
    public NFloat SimpleHealSpellIgnoreHealthPercentage = 0.7f;
    public long TimeToWaitBeforeFirstPlay = 3000;
    public long TurnSkipGracePeriodMiliseconds = 30000;
    public bool IsEndlesMode;
    public bool IsEasyBot;
}
