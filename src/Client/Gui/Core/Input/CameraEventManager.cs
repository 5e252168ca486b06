namespace Gloamcraft.Client;

/// <summary>Turns the device events of one GUI layer into the events of its components. Sits beside the layer's camera.</summary>
[Shell]
public partial class CameraEventManager : SceneBehaviourProxyEventDispatcher
{
    private Camera? cachedCamera;

    public Camera? Camera => cachedCamera.Alive() ? cachedCamera : cachedCamera = GetComponent<Camera>();

    /// <summary>Of the latest real hit test, from the top left of the screen.</summary>
    [Shell] public Vector2 LastMousePosition { get; private set; }
    [Shell] public Ray LastCastedRay { get; private set; }
    [Shell] public NComponent? LastHitNComponent { get; private set; }
    [Shell] public NComponent? FocusedObject { get; set; }
    [Shell] public bool ShouldConsumeNextClickEvent { get; set; }
}

/// <summary>One GUI camera for each GUI layer.</summary>
[Shell]
public static partial class CameraBookkeeper
{
    [Shell] public static CameraEventManager? GetManagerForLayer(int layer) => null;

    public static CameraEventManager? GetManagerForObject(Component component) => GetManagerForLayer(component.SceneObject.Layer);

    public static CameraEventManager? GetManagerForSceneObject(SceneObject sceneObject) => GetManagerForLayer(sceneObject.Layer);

    /// <summary>Makes the layer's camera when there is none.</summary>
    [Shell] public static CameraEventManager? RequestCamera(int layer) => null;
}
