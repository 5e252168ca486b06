namespace Gloamcraft.Client;

/// <summary>
/// Starts the sound and switches between its two modes: the first has only the banks that come with the program, the other
/// the downloaded ones. While a switch runs, <see cref="IsInitialized"/> is false.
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

    // Nothing sounds on into the next run of the program in one process.
    static AudioInitializer() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Forget);

    public static event Action<bool>? OnIsInitializedChanged;

    /// <summary>The banks of the current mode are loaded.</summary>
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

    /// <summary>Does nothing after the first successful call.</summary>
    [ExecutableCommand]
    public static void Initialize()
    {
        if (AudioSystem.IsInitialized)
            return;
        try
        {
            // A second start in the same process has no banks yet.
            (allBanksLoadedCalled, isFtue, switchingTo, isInitialized) = (false, null, null, false);
            AudioSystem.Initialize(new SoundEngineAudioSystem(SampleRate, CrashReportLog));
            AudioSystem.FullDebugLogging = AudioSystem.EventLogging = AudioSystem.ParameterLogging = false;
            // A system that ended took its banks and its mode with it.
            (allBanksLoadedCalled, isFtue, switchingTo, isInitialized) = (false, null, null, false);
            AudioResourcesLoader.ForgetLoadedBanks();
            NEngineEvents.Update -= EnterFirstMode;
            NEngineEvents.Update += EnterFirstMode;
        }
        catch (Exception error)
        {
            NLog.FatalError("Error during initialization of audio", error);
        }
    }

    /// <summary>False when the mode is in force already; otherwise a switch runs or begins.</summary>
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

    /// <summary>The steps of the sound system are of no interest in a crash report.</summary>
    public static void CrashReportLog(string line)
    {
    }

    private static void Forget()
    {
        AudioSystem.Terminate();
        (allBanksLoadedCalled, isInitialized, isFtue, switchingTo) = (false, false, null, null);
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
