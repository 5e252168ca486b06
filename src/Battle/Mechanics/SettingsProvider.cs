namespace Gloamcraft.Battle;

/// <summary>Answers every question for a game-mechanics record, and keeps what it has found.</summary>
public abstract partial class SettingsProvider
{
    [ThreadStatic] private static SettingsProvider? providerOfThisThread;
    private static SettingsProvider? defaultProvider;

    /// <summary>The provider of this thread where one was set, else that of the program.</summary>
    [Shell]
    public static SettingsProvider DefaultProvider
    {
        get => providerOfThisThread ?? defaultProvider ?? throw new InvalidOperationException("No game mechanics are loaded.");
        set => defaultProvider = value;
    }

    /// <summary>Lets a battle or a test on this thread read other records than the rest of the program.</summary>
    public static void UseOnThisThread(SettingsProvider? provider) => providerOfThisThread = provider;

    /// <summary>The record of a path below the mechanics' root, or none.</summary>
    public abstract T? GetSettings<T>(string path) where T : BaseMechanicsSettings;

    [Shell]
    public virtual SpellSettings? SpellSettingFor(SpellType type, LevelInfo level) => null;

    [Shell]
    public virtual CreepMechanicsSettings? GetUnitSetting(UnitType type) => null;

    [Shell]
    public virtual BrainMechanicsSettings? GetBrainByOpponentLevel(int level, BotDifficulty difficulty, MetaDeckType deckType) => null;

    [Shell]
    public T? LoadBattleSettings<T>(string name) where T : BattleMechanicsSettings => null;

    [Shell]
    public virtual GeneralBattleSettings? GeneralBattleSettings => null;

    [Shell]
    public virtual SpellUpgradeSettings? SpellUpgradeSettings => null;

    [Shell]
    public virtual WizardMechanicsSettings? WizardMechanicsSettings => null;

    [Shell]
    public virtual void Clear()
    {
    }
}
