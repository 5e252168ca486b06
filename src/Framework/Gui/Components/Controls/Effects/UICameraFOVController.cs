/*
 * Shifts the camera of the GUI layer to another z and puts it back on destruction. SetCameraZ adds
 * the component and applies the shift at once.
 */
namespace Gloamcraft.Framework;

/// <summary>Moves the GUI camera along its axis while this component exists.</summary>
public class UICameraFOVController : SceneBehaviourProxy
{
    private Camera? camera2D;
    private float originalCameraZ;
    private float originalCameraFOV;
    private float originalFarClip;

    public static void SetCameraZ(SceneObject sceneObject, float z) =>
        sceneObject.AddComponent<UICameraFOVController>().SetNewCameraZ(z);

    public void SetNewCameraZ(float z)
    {
        if (CameraBookkeeper.GetManagerForLayer(GuiSettings.Instance.GuiLayer)?.Camera is not { } camera)
            return;
        // Call this once per component, because the values that EngineDestroy restores are read
        // here from the camera's present state. They must be read before the move and UpdateFOV.
        // Without a GUI camera, camera2D stays null and nothing is restored.
        camera2D = camera;
        originalCameraZ = camera.Transform.Position.z;
        originalCameraFOV = camera.FieldOfView;
        originalFarClip = camera.FarClip;
        camera.Transform.Position = camera.Transform.Position.SetZ(z);
        CameraBookkeeper.UpdateFOV(camera);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (!camera2D.Alive())
            return;
        camera2D.Transform.Position = camera2D.Transform.Position.SetZ(originalCameraZ);
        camera2D.FieldOfView = originalCameraFOV;
        camera2D.FarClip = originalFarClip;
    }
}
