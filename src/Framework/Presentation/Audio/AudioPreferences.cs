namespace Gloamcraft.Framework;

/// <summary>The player's switches for music and sound effects. Setting one tells the sound banks.</summary>
public sealed class AudioPreferences : GenericSceneSingleton<AudioPreferences>
{
    public const string GlobalMusicEnabledPrefsKey = "GlobalMusicEnabled";
    public const string GlobalSFXEnabledPrefsKey = "GlobalSFXEnabled";

    private readonly IPlayerPrefsVariable<bool> globalMusicEnabled =
        PlayerPrefVariables.GetBool(GlobalMusicEnabledPrefsKey, true);
    private readonly IPlayerPrefsVariable<bool> globalSFXEnabled = PlayerPrefVariables.GetBool(GlobalSFXEnabledPrefsKey, true);

    public bool GlobalMusicEnabled
    {
        get => globalMusicEnabled.GetValueOrDefault(true);
        set
        {
            globalMusicEnabled.Value = value;
            PostGlobalMusicPreference();
        }
    }

    public bool GlobalSFXEnabled
    {
        get => globalSFXEnabled.GetValueOrDefault(true);
        set
        {
            globalSFXEnabled.Value = value;
            PostGlobalSFXPreference();
        }
    }

    public void PostGlobalMusicPreference() =>
        AudioSystem.PostEvent(GlobalMusicEnabled ? "GLOBAL_AUDIOOPTIONS_MUSIC_ENABLED" : "GLOBAL_AUDIOOPTIONS_MUSIC_DISABLED");

    public void PostGlobalSFXPreference() =>
        AudioSystem.PostEvent(GlobalSFXEnabled ? "GLOBAL_AUDIOOPTIONS_SFX_ENABLED" : "GLOBAL_AUDIOOPTIONS_SFX_DISABLED");
}
