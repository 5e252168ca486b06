using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>Says when a sound bank is loaded.</summary>
public enum AudioBankType
{
    /// <summary>Loaded with the main screens and kept during battles.</summary>
    AlwaysLoaded = 0,
    OnlyForBattle = 1,

    /// <summary>Loaded for battles in which the bank's wizard takes part.</summary>
    OnlyForWizardInBattle = 2,

    /// <summary>Loaded for battles in the bank's arena.</summary>
    OnlyForArenaInBattle = 3,

    /// <summary>Unloaded during battles to save memory.</summary>
    OnlyForMainScreen = 4,

    /// <summary>One random bank of this type is loaded for each battle. It contains the music.</summary>
    PickOneInBattle = 1000,
}

/// <summary>The type of each sound bank, and the music of each battleground.</summary>
public sealed class AudioSettings : SingletonDataAsset<AudioSettings>
{
    public const string DefaultBattlegroundMusic = "MountainHallPyro";

    [Authored] public List<BattleGroundMusic> BattlegroundMusic = [];
    [Authored] public List<AudioConfig> Configs = [];

    private Dictionary<string, AudioConfig>? configsPerBank;

    public Dictionary<string, AudioConfig> ConfigsPerBank =>
        configsPerBank is { Count: > 0 } ? configsPerBank : configsPerBank = Configs.ToDictionary(config => config.BankPath);

    /// <summary>A bank without an entry has the type AlwaysLoaded.</summary>
    public AudioConfig GetConfigForBank(string bankPath) =>
        ConfigsPerBank.GetValueOrDefault(bankPath) ?? new AudioConfig { BankPath = bankPath };

    public string GetBattlegroundMusic(string sceneName) =>
        BattlegroundMusic.Find(music => music.Battleground == sceneName)?.AudioEvent ?? DefaultBattlegroundMusic;
}

public sealed class AudioConfig
{
    public string BankPath = "";
    public AudioBankType BankType;
    public WizardType ForWizard;
    public string ForArena = "";
}

public sealed class BattleGroundMusic
{
    public string Battleground = "";

    /// <summary>The name that is used for the scene in the event that reports its start.</summary>
    public string AudioEvent = "";
}
