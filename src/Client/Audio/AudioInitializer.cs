namespace Gloamcraft.Client;

/// <summary>
/// Starts the sound system and switches between its two modes. The first mode uses only the sound banks included in the
/// program, the other one uses the downloaded banks. <see cref="IsInitialized"/> is false during a switch.
/// </summary>
public static class AudioInitializer
{
    private const int SampleRate = 24000;
    private const double SecondsForTheLastSounds = 0.75;
    private const int FramesBetweenSteps = 2;

    private static bool allBanksLoadedCalled;
    private static bool? isFtue;
    private static bool? switchingTo;
    private static bool isInitialized;

    // Sounds must not continue when the program is started again in the same process.
    static AudioInitializer() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Forget);

    public static event Action<bool>? OnIsInitializedChanged;

    /// <summary>True when the banks of the current mode are loaded.</summary>
    public static bool IsInitialized
    {
        get => isInitialized;
        private set
        {
            if (isInitialized == value)
                return;
            isInitialized = value;
            OnIsInitializedChanged?.Invoke(value);
        }
    }

    /// <summary>Has no effect after the first successful call.</summary>
    [ExecutableCommand]
    public static void Initialize()
    {
        if (AudioSystem.IsInitialized)
            return;
        try
        {
            // When the program is started again in the same process, no banks are loaded yet.
            allBanksLoadedCalled = false;
            isFtue = null;
            switchingTo = null;
            isInitialized = false;
            AudioSystem.Initialize(new SoundEngineAudioSystem(SampleRate, CrashReportLog));
            AudioSystem.FullDebugLogging = AudioSystem.EventLogging = AudioSystem.ParameterLogging = false;
            // If the sound system was terminated, its banks and its mode are lost.
            allBanksLoadedCalled = false;
            isFtue = null;
            switchingTo = null;
            isInitialized = false;
            AudioResourcesLoader.ForgetLoadedBanks();
            NEngineEvents.Update -= EnterFirstMode;
            NEngineEvents.Update += EnterFirstMode;
        }
        catch (Exception error)
        {
            NLog.FatalError("Error during initialization of audio", error);
        }
    }

    /// <summary>
    /// Returns false if the mode is already active. Otherwise returns true, and a switch is started or already in progress.
    /// </summary>
    public static bool SwitchMode(bool ftue, bool skipLoginSound)
    {
        if (switchingTo == ftue)
            return true;
        if (isFtue == ftue && switchingTo == null)
            return false;
        IsInitialized = false;
        switchingTo = ftue;
        if (isFtue == null)
        {
            SwitchModeInternal(ftue, skipLoginSound: true);
            return true;
        }

        AudioSystem.PostEvent("FLOW_FTUE_FINISHED");
        NTimer.Start(SecondsForTheLastSounds, () =>
        {
            AudioSystem.StopAll();
            MainThreadInvoker.InvokeAfterFrames(FramesBetweenSteps, () =>
            {
                AudioSystem.UnloadAll();
                AudioResourcesLoader.ForgetLoadedBanks();
                MainThreadInvoker.InvokeAfterFrames(FramesBetweenSteps, () => SwitchModeInternal(ftue, skipLoginSound));
            });
        });
        return true;
    }

    [ExecutableCommand]
    public static bool ToogleAudioMode() => SwitchMode(isFtue != true, skipLoginSound: false);

    /// <summary>Messages from the sound system are not added to crash reports.</summary>
    public static void CrashReportLog(string line)
    {
    }

    private static void Forget()
    {
        AudioSystem.Terminate();
        allBanksLoadedCalled = false;
        isInitialized = false;
        isFtue = null;
        switchingTo = null;
    }

    private static void EnterFirstMode()
    {
        if (allBanksLoadedCalled || !AssetBundlesZl.Instance.IsFirstRunContentReady)
            return;
        allBanksLoadedCalled = true;
        SwitchMode(ftue: true, skipLoginSound: false);
    }

    private static void SwitchModeInternal(bool ftue, bool skipLoginSound)
    {
        AudioResourcesLoader.AlwaysLoadAll = OptionalModulesSettingsZL.Instance!.EnableAlwaysLoadedAudio;
        AudioResourcesLoader.LoadMainSounds(ftue);
        AudioSystem.PostEvent("FLOW_NON_FTUE_START");
        if (!ftue && !skipLoginSound)
            AudioSystem.PostEvent("FLOW_LOGO_STINGER");
        isFtue = ftue;
        switchingTo = null;
        IsInitialized = true;
        AudioPreferences.Instance.PostGlobalMusicPreference();
        AudioPreferences.Instance.PostGlobalSFXPreference();
    }
}
