using System.Collections;

namespace Gloamcraft.Framework;

public enum LoadSceneMode
{
    /// <summary>Replaces all loaded scenes.</summary>
    Single = 0,
    Additive = 1,
}

/// <summary>Loads scenes, and raises an event before scenes are unloaded.</summary>
public class NSceneManager : GenericSingleton<NSceneManager>
{
    /// <summary>Raised for each loaded scene before a load replaces all of them.</summary>
    public event Action<Scene>? SceneUnload;

    public bool SceneLoadingInProgress { get; private set; }

    public void LoadScene(string sceneName, LoadSceneMode mode = LoadSceneMode.Single)
    {
        if (mode == LoadSceneMode.Single)
            TriggerUnload();
        Services.PerformanceRecorder.LoadScene(sceneName, mode == LoadSceneMode.Additive);
    }

    /// <summary>Loads a scene in the background and then calls exactly one of the two actions.</summary>
    public void LoadSceneAsync(
        string sceneName, LoadSceneMode mode = LoadSceneMode.Single, Action? onComplete = null, Action? onFail = null)
    {
        if (mode == LoadSceneMode.Single)
            TriggerUnload();
        MainThreadInvoker.StartRoutine(LoadRoutine(sceneName, mode, onComplete, onFail));
    }

    /// <summary>Prepares what the scene needs. An exception here counts as a failed load.</summary>
    protected virtual void BeforeSceneLoad(string sceneName)
    {
    }

    private IEnumerator LoadRoutine(string sceneName, LoadSceneMode mode, Action? onComplete, Action? onFail)
    {
        SceneLoadingInProgress = true;
        var load = StartLoad(sceneName, mode, out var error);
        yield return load;
        if (load is { IsDone: true, HasFailed: false })
        {
            SceneLoadingInProgress = false;
            onComplete.CallIfNotNull();
            yield break;
        }
        NLog.FatalError(
            $"SceneLoader could not load the {sceneName} scene, check your build settings! Loading is done in mode: {mode}",
            error);
        SceneLoadingInProgress = false;
        onFail.CallIfNotNull();
    }

    private SceneLoad? StartLoad(string sceneName, LoadSceneMode mode, out Exception? error)
    {
        try
        {
            error = null;
            BeforeSceneLoad(sceneName);
            return Platform.Scenes.LoadAsync(sceneName, mode == LoadSceneMode.Additive);
        }
        catch (Exception e)
        {
            error = e;
            return null;
        }
    }

    private void TriggerUnload()
    {
        if (SceneUnload == null)
            return;
        var count = Platform.Scenes.Loaded.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                SceneUnload?.Invoke(Platform.Scenes.Loaded[i]);
            }
            catch (Exception e)
            {
                NLog.FatalError(e);
            }
        }
    }
}
