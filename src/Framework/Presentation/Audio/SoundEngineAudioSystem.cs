/*
 * Implements IAudioSystem by passing sounds, switches and parameters to AudioEngine and banks to a
 * SoundBankManager. The constructor starts the engine if needed and subscribes to the engine
 * events that render each frame, suspend, resume and shut down. Terminate leaves those handlers
 * subscribed, so each checks Initialized and does nothing afterwards. The crash report handler is
 * static and shared by all instances.
 */
namespace Gloamcraft.Framework;

/// <summary>Plays sounds with the engine's audio system, which is updated once per frame.</summary>
public sealed class SoundEngineAudioSystem : IAudioSystem
{
    public delegate void CrashReportHandler(string line);

    private readonly SoundBankManager bankManager;
    private SceneObject? nullSourceSceneObject;

    /// <param name="sampleRate">The sample rate of the output in hertz.</param>
    /// <param name="crashReportHandler">Gets a short line for each step. It replaces the previous handler.</param>
    public SoundEngineAudioSystem(int sampleRate, CrashReportHandler? crashReportHandler)
    {
        // Null keeps the handler that is already set.
        if (crashReportHandler != null)
            OnCrashReportLog = crashReportHandler;
        bankManager = new SoundBankManager();
        // If the engine is already running, sampleRate has no effect and no handlers are added.
        if (!AudioEngine.IsRunning)
        {
            AudioEngine.Start(sampleRate);
            NEngineEvents.LateUpdate += RenderFrame;
            NEngineEvents.ApplicationQuit += Terminate;
            NEngineEvents.ApplicationEnteredBackground += EnterBackground;
            NEngineEvents.ApplicationEnteredForeground += EnterForeground;
        }

        Initialized = true;
    }

    public static event CrashReportHandler? OnCrashReportLog;

    public bool Initialized { get; private set; }

    /// <summary>The source of all sounds without a position.</summary>
    private SceneObject NullSourceSceneObject
    {
        get
        {
            // Created on first use, and again if the earlier object is no longer alive.
            if (nullSourceSceneObject.Alive())
                return nullSourceSceneObject;
            nullSourceSceneObject = new SceneObject("Sounds without a place");
            EngineObject.KeepAlive(nullSourceSceneObject);
            AudioEngine.SetPlaceless(nullSourceSceneObject);
            return nullSourceSceneObject;
        }
    }

    public static void LogToCrashReportStatic(string line) => OnCrashReportLog?.Invoke(line);

    public void LogToCrashReport(string line) => LogToCrashReportStatic(line);

    /// <summary>
    /// OrNull comes before ??, so that a source it turns into null is replaced by the placeless
    /// object.
    /// </summary>
    public uint PostEvent(string eventName, SceneObject? sourceSceneObject) =>
        AudioEngine.Post(eventName, sourceSceneObject.OrNull() ?? NullSourceSceneObject);

    public bool SetSwitch(string switchGroup, string switchState, SceneObject? sourceSceneObject)
    {
        AudioEngine.SetSwitch(switchGroup, switchState, sourceSceneObject.OrNull() ?? NullSourceSceneObject);
        return true;
    }

    /// <summary>
    /// Unlike in PostEvent, a null source is passed on as it is.
    /// </summary>
    public bool SetParameter(string parameterName, float value, SceneObject? sourceSceneObject)
    {
        AudioEngine.SetParameter(parameterName, value, sourceSceneObject);
        return true;
    }

    /// <summary>
    /// Gives 0 if the engine has no value, whereas AudioSystem gives NaN if there is no active
    /// system.
    /// </summary>
    public float GetParameter(string parameterName, SceneObject? sourceSceneObject) =>
        AudioEngine.GetParameter(parameterName, sourceSceneObject) ?? 0;

    public void StopAll(SceneObject? sourceSceneObject) => AudioEngine.StopAll(sourceSceneObject);

    public void Load(string name, AudioSystem.LoadFinished? callback) => bankManager.LoadBank(name, callback);

    public bool Load(string name, byte[] data) => bankManager.LoadBank(name, data);

    public void Unload(string name) => bankManager.UnloadBank(name);

    public void UnloadAll() => bankManager.UnloadAllBanks();

    public void Terminate()
    {
        // Both AudioSystem.Terminate and the quit event can lead here; the second call stops at
        // this check.
        if (!Initialized)
            return;
        // Unloading goes through AudioEngine, so it comes before the engine is stopped.
        bankManager.UnloadAllBanks();
        AudioEngine.Stop();
        Initialized = false;
    }

    private void RenderFrame()
    {
        if (Initialized)
            AudioEngine.Render();
    }

    private void EnterBackground()
    {
        if (!Initialized)
            return;
        LogToCrashReport("EBG");
        AudioEngine.Suspend();
        // Renders at once, because the next LateUpdate may not come while the application is in
        // the background.
        AudioEngine.Render();
    }

    private void EnterForeground()
    {
        if (!Initialized)
            return;
        LogToCrashReport("EFG");
        AudioEngine.WakeUp();
        AudioEngine.Render();
    }
}
