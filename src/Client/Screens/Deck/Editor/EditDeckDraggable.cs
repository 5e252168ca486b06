namespace Gloamcraft.Client;

/// <summary>The dragged card with a trail of sparks. While it exists, the GUI is rendered without perspective.</summary>
public class EditDeckDraggable : BaseCardRenderer
{
    private static int living;

    [Authored(Required = true)] private SceneObject cardGlow;

    /// <summary>The time in seconds until the last sparks have disappeared.</summary>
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
