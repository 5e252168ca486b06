/*
 * Forwards static calls to the one installed IAudioSystem. Initialize installs it, Active decides
 * on each call whether it can be used, and Terminate removes it so that another can be installed.
 * Most calls first write a short line to the crash report, so the line is already there if the
 * call itself crashes.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// Plays sounds through named events, switches and parameters, and loads the banks that contain them. A sound without a source
/// object has no position. All calls are ignored until an audio system is installed.
/// </summary>
public static class AudioSystem
{
    public delegate void LoadFinished(string name, bool success);

    /// <summary>Caches log lines, because a battle posts the same few events in nearly every frame.</summary>
    private static readonly Dictionary<string, string> PostLines = [];

    public static IAudioSystem? UnderlyingAudioSystem { get; private set; }

    public static bool FullDebugLogging { get; set; }
    public static bool EventLogging { get; set; }
    public static bool ParameterLogging { get; set; }

    /// <summary>If true, only events that are marked as debug events are posted.</summary>
    public static bool OnlyDebugEvents { get; set; }

    /// <summary>Sounds of objects in this scene aren't played.</summary>
    public static Scene? SilentScene { get; set; }

    public static bool IsInitialized => Active != null;

    /// <summary>
    /// An installed system whose Initialized is false counts as absent, so calls are also dropped
    /// after it has shut itself down.
    /// </summary>
    private static IAudioSystem? Active => UnderlyingAudioSystem is { Initialized: true } system ? system : null;

    public static void Initialize(IAudioSystem audioSystem)
    {
        // Replacing a system requires Terminate first; otherwise the second call is reported as a
        // fatal error.
        if (UnderlyingAudioSystem != null)
            NLog.FatalError("AudioSystem is already initialized", "AudioSystem");
        UnderlyingAudioSystem = audioSystem;
    }

    public static uint PostEvent(string? eventName, SceneObject? sourceSceneObject = null, bool debugEvent = false)
    {
        // The null check on SilentScene matters: without it, a sound with no source would compare
        // null with null and be silenced whenever no silent scene is set.
        if (Active is not { } system || string.IsNullOrWhiteSpace(eventName) || (OnlyDebugEvents && !debugEvent)
            || (SilentScene != null && sourceSceneObject?.Scene == SilentScene))
        {
            return 0;
        }
        // The assignment stores the new line and also yields it as the argument, so each event
        // name is concatenated once. The cache keeps one entry per distinct name.
        system.LogToCrashReport(PostLines.TryGetValue(eventName, out var line) ? line : PostLines[eventName] = "PE " + eventName);
        return system.PostEvent(eventName, sourceSceneObject);
    }

    public static bool SetSwitch(string switchGroup, string switchState, SceneObject? sourceSceneObject = null)
    {
        if (Active is not { } system)
            return false;
        system.LogToCrashReport("SS " + switchGroup + " " + switchState);
        return system.SetSwitch(switchGroup, switchState, sourceSceneObject);
    }

    /// <summary>
    /// Without an active system the callback isn't called, so a caller must not wait for it
    /// unconditionally.
    /// </summary>
    public static void Load(string name, LoadFinished? callback) => Active?.Load(name, callback);

    public static bool Load(string name, byte[] data)
    {
        if (Active is not { } system)
            return false;
        system.LogToCrashReport("LB " + name);
        return system.Load(name, data);
    }

    public static void Unload(string name)
    {
        if (Active is not { } system)
            return;
        system.LogToCrashReport("UB " + name);
        system.Unload(name);
    }

    public static void UnloadAll()
    {
        if (Active is not { } system)
            return;
        system.LogToCrashReport("UAB");
        system.UnloadAll();
    }

    public static void SetParameter(string parameterName, float value, SceneObject? sourceSceneObject = null)
    {
        if (Active is not { } system)
            return;
        // The invariant culture keeps the decimal point the same on every device, as in "SP music
        // 0.25".
        system.LogToCrashReport("SP " + parameterName + " " + value.ToString("G7", CultureInfo.InvariantCulture));
        system.SetParameter(parameterName, value, sourceSceneObject);
    }

    /// <summary>
    /// NaN means that no system is active. Test for it with float.IsNaN, because NaN isn't equal
    /// even to itself.
    /// </summary>
    public static float GetParameter(string parameterName, SceneObject? sourceSceneObject = null) =>
        Active?.GetParameter(parameterName, sourceSceneObject) ?? float.NaN;

    public static void StopAll(SceneObject? sourceSceneObject = null)
    {
        if (Active is not { } system)
            return;
        system.LogToCrashReport("STA");
        system.StopAll(sourceSceneObject);
    }

    public static void Terminate()
    {
        Active?.Terminate();
        // Cleared even if the system was no longer active, so that Initialize accepts a new one.
        UnderlyingAudioSystem = null;
    }
}
