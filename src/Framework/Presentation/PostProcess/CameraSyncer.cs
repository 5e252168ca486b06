namespace Gloamcraft.Framework;

/// <summary>Copies the field of view of one camera to another.</summary>
public sealed class CameraSyncer : SceneBehaviourProxy
{
    [Authored] private Camera? sourceCamera;
    [Authored] private Camera? destinationCamera;

    protected override void EngineUpdate()
    {
        if (!sourceCamera.Alive() || !destinationCamera.Alive())
            return;
        destinationCamera.FieldOfView = sourceCamera.FieldOfView;
        destinationCamera.OrthographicSize = sourceCamera.OrthographicSize;
        destinationCamera.Orthographic = sourceCamera.Orthographic;
    }
}
