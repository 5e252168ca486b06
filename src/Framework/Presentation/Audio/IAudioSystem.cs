namespace Gloamcraft.Framework;

/// <summary>The implementation behind <see cref="AudioSystem"/>.</summary>
public interface IAudioSystem
{
    bool Initialized { get; }

    /// <summary>Returns the id of the playing sound, or 0 when nothing was posted.</summary>
    uint PostEvent(string eventName, SceneObject? sourceSceneObject);
    bool SetSwitch(string switchGroup, string switchState, SceneObject? sourceSceneObject);
    void Load(string name, AudioSystem.LoadFinished? callback);
    bool Load(string name, byte[] data);
    void Unload(string name);
    void UnloadAll();
    bool SetParameter(string parameterName, float value, SceneObject? sourceSceneObject);
    float GetParameter(string parameterName, SceneObject? sourceSceneObject);
    void Terminate();
    void StopAll(SceneObject? sourceSceneObject);
    void LogToCrashReport(string line);
}
