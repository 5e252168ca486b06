namespace Gloamcraft.Client;

/// <summary>The card under the pointer, with its trail of sparks. While there is one, the GUI has no perspective.</summary>
public class EditDeckDraggable : BaseCardRenderer
{
    private static int living;

    [Authored(Required = true)] private SceneObject cardGlow;

    /// <summary>Seconds that its sparks take to die.</summary>
    [Authored] private float destroyDelay = 0.5f;
    private Camera? flattenedCamera;

    public void DestroyDelayed()
    {
        foreach (var widget in SceneObject.GetComponentsInChildren<UIWidget>())
            widget.EngineEnabled = false;
        foreach (var trail in SceneObject.GetComponentsInChildren<TrailRenderer>())
            trail.EngineEnabled = false;
        foreach (var sparks in SceneObject.GetComponentsInChildren<ParticleSystem>())
            sparks.Stop();
        cardGlow.Destroy();
        InvokeAfterSeconds(destroyDelay, () => SceneObject.Destroy());
    }

    protected override void OnStart()
    {
        base.OnStart();
        flattenedCamera = CameraEventManager!.Camera!;
        flattenedCamera.Orthographic = true;
        living++;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (flattenedCamera != null && --living == 0)
            flattenedCamera.OrNull()?.Orthographic = false;
    }
}
