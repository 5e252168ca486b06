using System.Linq;

namespace Gloamcraft.BattleView;

/// <summary>Loads and unloads the sound banks for the main screens and for battles.</summary>
public static class AudioResourcesLoader
{
    public const string BankType = "bnk";
    public const string InitBank = "Init";
    private const string MetaEnding = "meta";

    private static readonly List<string> LoadedBattleSounds = [];
    private static readonly List<string> UnloadedMainSounds = [];

    private static bool nFtueLoaded;
    private static bool allFTUESoundsLoaded;
    private static bool allNFTUESoundsLoaded;

    /// <summary>If true, all banks of the mode stay loaded.</summary>
    public static bool AlwaysLoadAll { get; set; }

    /// <summary>Banks that contain only metadata come first.</summary>
    private static IEnumerable<RawFileConfig> BankOrder =>
        (AssetBundleConfiguration.I?.RawFilesConfig ?? []).OrderByDescending(file => file.Name.EndsWith(MetaEnding)).ToList();

    public static void LoadMainSounds(bool ftue)
    {
        if (OptionalModulesSettings.Instance!.DoNotLoadAudio
            || (AlwaysLoadAll && (ftue ? allFTUESoundsLoaded : allNFTUESoundsLoaded)))
        {
            return;
        }

        UnloadBattleSounds();
        nFtueLoaded |= !ftue;
        foreach (var file in BankOrder.Where(file => file is { IsEmbedded: true, Type: BankType, Name: InitBank }).Take(1))
            Load(file);
        foreach (var file in BankOrder.Where(file => file.IsEmbedded == ftue && file.Name != InitBank))
        {
            if (AlwaysLoadAll || KindOf(file) is AudioBankType.AlwaysLoaded or AudioBankType.OnlyForMainScreen)
                Load(file);
        }

        allFTUESoundsLoaded |= ftue;
        allNFTUESoundsLoaded |= !ftue;
    }

    public static void LoadBattleSounds(WizardType left, WizardType right, string arena)
    {
        if (OptionalModulesSettings.Instance!.DoNotLoadAudio || AlwaysLoadAll)
            return;
        var music = new List<RawFileConfig>();
        foreach (var file in BankOrder)
        {
            if (file.Name == InitBank || file.IsEmbedded == nFtueLoaded)
                continue;
            var config = AudioSettings.I?.GetConfigForBank(file.Path) ?? new AudioConfig();
            switch (config.BankType)
            {
                case AudioBankType.AlwaysLoaded:
                case AudioBankType.OnlyForArenaInBattle when config.ForArena != arena:
                case AudioBankType.OnlyForWizardInBattle when config.ForWizard != left && config.ForWizard != right:
                    break;
                case AudioBankType.OnlyForMainScreen:
                    AudioSystem.Unload(file.Path);
                    UnloadedMainSounds.Add(file.Path);
                    break;
                case AudioBankType.PickOneInBattle:
                    music.Add(file);
                    break;
                default:
                    LoadForBattle(file);
                    break;
            }
        }

        if (music.Count > 0 && music[Random.Shared.Next(music.Count)] is var chosen && LoadForBattle(chosen))
            AudioSystem.PostEvent("INGAME_MUSIC_SET_RANDOM_TO_" + MusicNumber(chosen.Name));
    }

    /// <summary>Replaces the banks of the battle with those of the main screens.</summary>
    public static void UnloadBattleSounds()
    {
        foreach (var path in LoadedBattleSounds)
            AudioSystem.Unload(path);
        LoadedBattleSounds.Clear();
        foreach (var path in UnloadedMainSounds)
            Load(path);
        UnloadedMainSounds.Clear();
    }

    /// <summary>Must be called when the audio system has unloaded all banks.</summary>
    public static void ForgetLoadedBanks()
    {
        LoadedBattleSounds.Clear();
        UnloadedMainSounds.Clear();
        allFTUESoundsLoaded = allNFTUESoundsLoaded = false;
    }

    private static int MusicNumber(string bankName) =>
        bankName.Contains("forest") ? 1 : bankName.Contains("mountainhall") ? 2 : 3;

    private static AudioBankType KindOf(RawFileConfig file) =>
        AudioSettings.I?.GetConfigForBank(file.Path).BankType ?? AudioBankType.AlwaysLoaded;

    private static bool LoadForBattle(RawFileConfig file)
    {
        if (!Load(file))
            return false;
        LoadedBattleSounds.Add(file.Path);
        return true;
    }

    private static bool Load(RawFileConfig file) => Load(file.Path);

    /// <summary>A missing bank is logged and skipped, because the game must start even without sound.</summary>
    private static bool Load(string path)
    {
        if (AssetBundleManager.LoadRawFile(path) is { } bytes)
            return AudioSystem.Load(path, bytes);
        EngineLog.Warning($"The sound bank '{path}' is missing.");
        return false;
    }
}
