/*
 * Stands in for the sound system without playing anything: it keeps the names of posted events and
 * unloaded names in two lists, in order and with repeats, for a test to read. Other calls leave no
 * trace and return fixed answers.
 */
namespace Gloamcraft.Playthrough;

/// <summary>Replaces the sound system and records the events that it receives.</summary>
public sealed class AudioEventRecorder : IAudioSystem
{
    public List<string> Events { get; } = [];

    public List<string> Unloaded { get; } = [];

    public bool Initialized => true;

    public uint PostEvent(string eventName, SceneObject? sourceSceneObject)
    {
        // The source object is not recorded, so equal events from different objects look alike.
        Events.Add(eventName);
        return 1;
    }

    /// <summary>
    /// Reports success, so callers go on as if the sound system had accepted the value.
    /// </summary>
    public bool SetSwitch(string switchGroup, string switchState, SceneObject? sourceSceneObject) => true;
    public bool SetParameter(string parameterName, float value, SceneObject? sourceSceneObject) => true;
    public float GetParameter(string parameterName, SceneObject? sourceSceneObject) => 0;
    public bool Load(string name, byte[] data) => true;
    /// <summary>
    /// The callback is not invoked, so nothing may wait for it.
    /// </summary>
    public void Load(string name, AudioSystem.LoadFinished? callback) { }
    public void Unload(string name) => Unloaded.Add(name);
    public void UnloadAll() { }
    public void Terminate() { }
    public void StopAll(SceneObject? sourceSceneObject) { }
    public void LogToCrashReport(string line) { }
}
