/*
 * Maps each kind of record to its path and offers typed properties that read it. Paths are
 * relative to the root of the mechanics, which the concrete provider adds. Those with {0} are
 * patterns that Path fills with a record name, and the rest are complete. Except for two records
 * held in fields, each property calls GetSettings on every read, so caching is left to the
 * provider's implementation.
 */
namespace Gloamcraft.Battle;

public abstract partial class SettingsProvider
{
    /// <summary>
    /// The key is the card type's name plus SpellSettings, which ResourceSettingsProvider adds
    /// before calling Path.
    /// </summary>
    public const string SpellSettingsPath = "Spells/{0}";
    /// <summary>
    /// The key is the unit type's name followed by UnitSettings.
    /// </summary>
    public const string UnitSettingsPath = "Units/{0}";
    /// <summary>
    /// The key is the chest type's name followed by Settings.
    /// </summary>
    public const string ChestContentSettingsPath = "Chests/{0}";
    public const string GeneralBattleSettingsPath = "GeneralBattleSettings";
    public const string WizardMechanicsSettingsPath = "WizardMechanicsSettings";
    public const string SinglePlayerOpponentSettingsFolderPath = "SinglePlayerOpponents/{0}";
    /// <summary>
    /// The folder name is repeated as the start of the file name, so key 5 gives
    /// SinglePlayerOpponents/SinglePlayerOpponents5.
    /// </summary>
    public const string SinglePlayerOpponentSettingsFilePath = "SinglePlayerOpponents/SinglePlayerOpponents{0}";
    public const string SinglePlayerOpponentSettingsPath = "SinglePlayerOpponents/{0}";
    public const string BattleSettingsPath = "BattleSettings/{0}";
    /// <summary>
    /// The key is a full record name such as BrainMechanicsSettingsEasy, not just the difficulty.
    /// </summary>
    public const string BrainSettingsPath = "Brains/{0}";
    public const string SpellProgressMechanicsSettingsPath = "SpellProgressMechanicsSettings";
    public const string SpellUpgradeSettingsPath = "SpellUpgradeSettings";
    public const string LevelSettingsPath = "LevelSettings";
    public const string LiveEventSettingsPath = "LiveEventSettings";
    /// <summary>
    /// The constant's name says Rewards but the path says Reward, and the path is what must match
    /// the stored record.
    /// </summary>
    public const string BattleRewardsSettingsPath = "BattleRewardSettings";
    public const string GuildSettingsPath = "GuildSettings";
    public const string VipSettingsPath = "VipSettings";
    public const string PriceMechanicsSettingsPath = "PriceMechanicsSettings";
    public const string MatchMakingSettingsPath = "MatchMakingSettings";
    public const string FreeGiftSettingsPath = "FreeGiftSettings";
    public const string TutorialSettingsPath = "TutorialSettings";
    public const string ChestSettingsPath = "ChestSettings";
    public const string RegistrationSettingsPath = "RegistrationSettings";
    public const string EconomySettingsPath = "EconomySettings";
    public const string StarterPackSettingsPath = "StarterPackSettings";
    public const string QuestSettingsPath = "QuestSettings";
    public const string ArenaSettingsPath = "ArenaSettings";

    /// <summary>
    /// Goes through DefaultProvider, so a thread that has set its own provider reads the wizard
    /// record from that one.
    /// </summary>
    public static WizardMechanicsSettings? WizardSettings => DefaultProvider.WizardMechanicsSettings;

    // These two are cached in fields, because the battle reads them in every tick.
    public virtual GeneralBattleSettings? GeneralBattleSettings =>
        generalBattleSettings ??= GetSettings<GeneralBattleSettings>(GeneralBattleSettingsPath);

    /// <summary>
    /// The field is filled on the first successful read and stays until Clear resets it. A missing
    /// record leaves it null, so the next read asks GetSettings again.
    /// </summary>
    public virtual SpellUpgradeSettings? SpellUpgradeSettings =>
        spellUpgradeSettings ??= GetSettings<SpellUpgradeSettings>(SpellUpgradeSettingsPath);

    /// <summary>
    /// Resolves to BattleSettings/DefaultBattleSettings through LoadBattleSettings.
    /// </summary>
    public BattleMechanicsSettings? OnlineBattleSettings => LoadBattleSettings<BattleMechanicsSettings>("DefaultBattleSettings");
    /// <summary>
    /// Endless battles use the very same record as online ones, so a change to its rules affects
    /// both.
    /// </summary>
    public BattleMechanicsSettings? EndlessBattleSettings => OnlineBattleSettings;

    /// <summary>
    /// Not held in a field, so with ResourceSettingsProvider each read takes the lock and looks in
    /// its container.
    /// </summary>
    public virtual WizardMechanicsSettings? WizardMechanicsSettings =>
        GetSettings<WizardMechanicsSettings>(WizardMechanicsSettingsPath);

    public SpellProgressMechanicsSettings? SpellProgressSettings =>
        GetSettings<SpellProgressMechanicsSettings>(SpellProgressMechanicsSettingsPath);

    public LevelSettings? LevelSettings => GetSettings<LevelSettings>(LevelSettingsPath);
    public LiveEventSettings? LiveEventSettings => GetSettings<LiveEventSettings>(LiveEventSettingsPath);
    public BattleRewardSettings? BattleRewardSettings => GetSettings<BattleRewardSettings>(BattleRewardsSettingsPath);
    public GuildSettings? GuildSettings => GetSettings<GuildSettings>(GuildSettingsPath);
    public VipSettings? VipSettings => GetSettings<VipSettings>(VipSettingsPath);
    public PriceMechanicsSettings? PriceMechanicsSettings => GetSettings<PriceMechanicsSettings>(PriceMechanicsSettingsPath);
    public MatchMakingSettings? MatchMakingSettings => GetSettings<MatchMakingSettings>(MatchMakingSettingsPath);
    public QuestSettings? QuestSettings => GetSettings<QuestSettings>(QuestSettingsPath);
    public FreeGiftSettings? FreeGiftSettings => GetSettings<FreeGiftSettings>(FreeGiftSettingsPath);
    public TutorialSettings? TutorialSettings => GetSettings<TutorialSettings>(TutorialSettingsPath);
    public ChestSettings? ChestSettings => GetSettings<ChestSettings>(ChestSettingsPath);
    public RegistrationSettings? RegistrationSettings => GetSettings<RegistrationSettings>(RegistrationSettingsPath);
    public EconomySettings? EconomySettings => GetSettings<EconomySettings>(EconomySettingsPath);
    public ArenaSettings? ArenaSettings => GetSettings<ArenaSettings>(ArenaSettingsPath);
}
