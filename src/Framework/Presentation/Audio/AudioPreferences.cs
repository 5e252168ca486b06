/*
 * Stores the music and effects settings as player preferences and passes them on to AudioSystem.
 * Each setter saves its value first and then calls the matching Post method, which reads the
 * settings back through the getters. The Post methods can also be called alone to send the stored
 * settings again. While no audio system is active, the value is still saved but AudioSystem drops
 * the event and the parameter.
 */
namespace Gloamcraft.Framework;

/// <summary>The player's settings for music and sound effects. Changes take effect immediately.</summary>
public sealed class AudioPreferences : GenericSceneSingleton<AudioPreferences>
{
    /// <summary>
    /// Stored choices are looked up by this key, so renaming it loses touch with them.
    /// </summary>
    public const string GlobalMusicEnabledPrefsKey = "GlobalMusicEnabled";
    public const string GlobalSFXEnabledPrefsKey = "GlobalSFXEnabled";

    private readonly IPlayerPrefsVariable<bool> globalMusicEnabled =
        PlayerPrefVariables.GetBool(GlobalMusicEnabledPrefsKey, true);
    private readonly IPlayerPrefsVariable<bool> globalSFXEnabled = PlayerPrefVariables.GetBool(GlobalSFXEnabledPrefsKey, true);

    private readonly IPlayerPrefsVariable<float> musicVolume = PlayerPrefVariables.GetFloat("MusicVolume");
    private readonly IPlayerPrefsVariable<float> effectsVolume = PlayerPrefVariables.GetFloat("EffectsVolume");

    /// <summary>The perceived loudness from 0 to 1. It is kept while music is switched off.</summary>
    public float MusicVolume
    {
        get => musicVolume.GetValueOrDefault(1);
        set
        {
            // Must come before the post, which reads the stored value.
            musicVolume.Value = value;
            PostGlobalMusicPreference();
        }
    }

    public float EffectsVolume
    {
        get => effectsVolume.GetValueOrDefault(1);
        set
        {
            effectsVolume.Value = value;
            PostGlobalSFXPreference();
        }
    }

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

    public void PostGlobalMusicPreference()
    {
        AudioSystem.PostEvent(GlobalMusicEnabled ? "GLOBAL_AUDIOOPTIONS_MUSIC_ENABLED" : "GLOBAL_AUDIOOPTIONS_MUSIC_DISABLED");
        // The volume is sent only while music is on. A change made while it is off is therefore
        // stored, and sent when the music is switched on again. A volume of 0.5 is sent as 0.25.
        if (GlobalMusicEnabled)
            SetVolume("music", MusicVolume);
    }

    public void PostGlobalSFXPreference()
    {
        AudioSystem.PostEvent(GlobalSFXEnabled ? "GLOBAL_AUDIOOPTIONS_SFX_ENABLED" : "GLOBAL_AUDIOOPTIONS_SFX_DISABLED");
        if (GlobalSFXEnabled)
            SetVolume("effects", EffectsVolume);
    }

    /// <summary>
    /// The amplitude is the square of the volume, because the perceived loudness isn't proportional to the amplitude.
    /// </summary>
    private static void SetVolume(string parameter, float volume) => AudioSystem.SetParameter(parameter, volume * volume);
}
