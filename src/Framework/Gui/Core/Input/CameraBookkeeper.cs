namespace Gloamcraft.Framework;

/// <summary>
/// Manages one GUI camera for each GUI layer. A camera is created when it is first needed, and is drawn above all other cameras.
/// </summary>
public static class CameraBookkeeper
{
    private static readonly Dictionary<int, CameraEventManager> CameraInfoDictionary = [];
    private static readonly HashSet<Camera> IndependentCameras = [];
    private static readonly Action<Scene, bool> updateClearFlags = (_, _) => UpdateClearFlags();
    private static bool subscribed;

    static CameraBookkeeper() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, OnAppQuit);

    /// <summary>Raised after a new GUI camera has got its depth.</summary>
    public static event Action? CameraDepthReassigned;

    /// <summary>The depth of the newest GUI camera.</summary>
    public static float MaxCameraDepth { get; set; }

    /// <summary>The cameras above which a new GUI camera is placed. A GUI camera may be listed twice.</summary>
    public static IEnumerable<Camera> AllCameras
    {
        get
        {
            foreach (var camera in Camera.All)
            {
                if (!IndependentCameras.Contains(camera))
                    yield return camera;
            }
            foreach (var manager in CameraInfoDictionary.Values)
            {
                if (manager.Alive() && manager.Camera is { } camera)
                    yield return camera;
            }
        }
    }

    public static CameraEventManager? GetManagerForLayer(int layer) => CameraInfoDictionary.GetValueOrDefault(layer).OrNull();

    public static CameraEventManager? GetManagerForObject(Component component) => GetManagerForLayer(component.SceneObject.Layer);

    public static CameraEventManager? GetManagerForSceneObject(SceneObject sceneObject) => GetManagerForLayer(sceneObject.Layer);

    /// <summary>Returns the manager of the layer's camera, which is created if necessary.</summary>
    public static CameraEventManager RequestCamera(int layer)
    {
        if (GetManagerForLayer(layer) is { } known)
            return known;
        SubscribeToSceneLoad();
        return CameraInfoDictionary[layer] = CreateNewVelkCamera(layer);
    }

    /// <summary>Excludes a camera when the depth of new GUI cameras is calculated.</summary>
    public static void AddCameraToIndependent(Camera? camera)
    {
        if (camera.Alive())
            IndependentCameras.Add(camera);
    }

    public static void RemoveCameraFromIndependent(Camera camera) => IndependentCameras.Remove(camera);

    public static CameraEventManager CreateNewVelkCamera(int layer)
    {
        var settings = GuiSettings.Instance;
        var holder = new SceneObject("Camera (2D)") { Layer = layer };
        EngineObject.KeepAlive(holder);
        var depth = settings.DefaultGuiCameraDepth - 1f;
        var somethingBelow = false;
        foreach (var other in AllCameras)
        {
            depth = MathF.Max(depth, other.Depth);
            somethingBelow |= other.IsCameraWorking();
        }

        var manager = holder.AddComponent<CameraEventManager>();
        var camera = holder.AddComponent<Camera>();
        camera.BackgroundColor = new Color(0f, 0f, 0f, 0f);
        camera.ClearFlags = somethingBelow ? ClearFlags.Depth : ClearFlags.Color;
        camera.CullingMask = 1 << settings.NotEnabledLayer | 1 << layer;
        SetProjection(camera, settings);
        camera.Depth = MaxCameraDepth = depth + 1f;
        CameraDepthReassigned?.Invoke();

        // Positional sounds can't be heard unless the scene has a listener.
        if (SceneBehaviourProxy.FindObjectsOfType<AudioListener>().Count == 0)
            holder.AddComponent<AudioListener>();
        if (settings.DisableAudioListeners)
        {
            MainThreadInvoker.InvokeOnNextUpdate(() =>
                EngineObject.Destroy(holder.OrNull()?.GetComponentInChildren<AudioListener>(true)));
        }

        var unit = 2f / Screen.Height;
        holder.Transform.LocalScale = new Vector3(unit, unit, unit);
        manager.EventReceiverLayer = layer;
        return manager;
    }

    /// <summary>Lets only the lowest GUI camera clear the screen, and only if no other camera draws below it.</summary>
    public static void UpdateClearFlags()
    {
        Camera? lowest = null;
        foreach (var manager in CameraInfoDictionary.Values)
        {
            if (manager.Alive() && manager.Camera is { } camera && camera.IsCameraWorking() && !(lowest?.Depth <= camera.Depth))
                lowest = camera;
        }
        if (lowest == null)
            return;
        lowest.ClearFlags = ClearFlags.Color;
        foreach (var camera in Camera.All)
        {
            if (camera.Depth < lowest.Depth && camera.ClearFlags == ClearFlags.Color && !camera.Target.Alive()
                && camera.IsCameraWorking())
            {
                lowest.ClearFlags = ClearFlags.Depth;
            }
        }
    }

    /// <summary>
    /// Sets the field of view so that the plane at z = 0 is two units high. Everything between z = -2 and z = 2 stays visible.
    /// </summary>
    public static void UpdateFOV(Camera? camera)
    {
        if (!camera.Alive())
            return;
        var z = camera.Transform.Position.z;
        camera.FieldOfView = 2f * MathF.Atan(1f / MathF.Abs(z)) / MathUtil.AnglesToRadians;
        if (camera.NearClip > -2f - z)
            camera.NearClip = MathF.Max(-2f - z, 0.01f);
        if (camera.FarClip < 2f - z)
            camera.FarClip = 2f - z;
    }

    /// <summary>
    /// Updates the clear flags after each scene load, because GUI cameras survive it and the new scene may have other cameras.
    /// </summary>
    public static void SubscribeToSceneLoad()
    {
        if (subscribed)
            return;
        subscribed = true;
        Scenes.SceneLoaded += updateClearFlags;
    }

    public static void OnAppQuit()
    {
        foreach (var manager in new List<CameraEventManager>(CameraInfoDictionary.Values))
            DeleteCEM(manager);
        CameraInfoDictionary.Clear();
        IndependentCameras.Clear();
        Scenes.SceneLoaded -= updateClearFlags;
        subscribed = false;
    }

    public static void DeleteCEM(CameraEventManager? manager)
    {
        if (!manager.Alive())
            return;
        var camera = manager.Camera;
        EngineObject.DestroyNow(manager.SceneObject);
        if (camera.Alive())
            EngineObject.DestroyNow(camera);
    }

    private static void SetProjection(Camera camera, GuiSettings settings)
    {
        camera.OrthographicSize = 1f;
        camera.FieldOfView = settings.FieldOfView;
        camera.Orthographic = settings.UseOrthographicCamera;
        if (settings.UseOrthographicCamera)
        {
            camera.NearClip = settings.NearClipPlaneOrthographic;
            camera.FarClip = settings.FarClipPlaneOrthographic;
            return;
        }
        camera.Transform.LocalPosition = settings.CameraPosition;
        camera.NearClip = settings.NearClipPlane;
        camera.FarClip = settings.FarClipPlane;
    }
}
