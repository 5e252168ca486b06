using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>When a sound bank is loaded.</summary>
public enum AudioBankType
{
    /// <summary>With the main screens; battles leave it alone.</summary>
    AlwaysLoaded = 0,
    OnlyForBattle = 1,

    /// <summary>For battles in which its wizard fights on either side.</summary>
    OnlyForWizardInBattle = 2,

    /// <summary>For battles in its arena.</summary>
    OnlyForArenaInBattle = 3,

    /// <summary>Makes room while a battle lasts.</summary>
    OnlyForMainScreen = 4,

    /// <summary>One of these for each battle, by chance: the music.</summary>
    PickOneInBattle = 1000,
}

/// <summary>The kind of each sound bank, and the music of each battleground.</summary>
public sealed class AudioSettings : SingletonDataAsset<AudioSettings>
{
    public const string DefaultBattlegroundMusic = "MountainHallPyro";

    [Authored] public List<BattleGroundMusic> BattlegroundMusic = [];
    [Authored] public List<AudioConfig> Configs = [];

    private Dictionary<string, AudioConfig>? configsPerBank;

    public Dictionary<string, AudioConfig> ConfigsPerBank =>
        configsPerBank is { Count: > 0 } ? configsPerBank : configsPerBank = Configs.ToDictionary(config => config.BankPath);

    /// <summary>A bank without an entry counts as always loaded.</summary>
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

    /// <summary>Stands for the scene in its enter-scene event.</summary>
    public string AudioEvent = "";
}
