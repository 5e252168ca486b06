namespace Gloamcraft.Framework;

/// <summary>
/// Turns its object towards the camera. The rotation can be free, around an axis, or around the object's right side.
/// </summary>
public sealed class Billboard : SceneBehaviourProxy
{
    [Authored] private bool useLockAxis;
    [Authored] private Vector3 lockAxis = Vector3.Up;
    [Authored] private bool allowRotation;

    private bool useUpdate;
    private Camera? main;

    public void DoBillboarding(Camera camera)
    {
        var toCamera = camera.Transform.Position - Transform.Position;
        if (allowRotation)
        {
            var up = Vector3.Cross(toCamera, Transform.Right);
            Transform.Rotation = Quaternion.Look(Vector3.Cross(Transform.Right, up), up);
        }
        else if (useLockAxis)
        {
            var side = Vector3.Cross(toCamera.Normalized, lockAxis);
            if (side.SquaredLength > 0)
                Transform.Forward = Vector3.Cross(lockAxis, side);
        }
        else
        {
            Transform.LookAt(camera.Transform.Position);
        }
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        useUpdate = GetComponent<Renderer>() == null;
        if (useUpdate)
            main = Camera.Main;
    }

    protected override void EngineUpdate()
    {
        if (useUpdate && main.Alive())
            DoBillboarding(main);
    }

    protected override void EngineWillBeDrawn(Camera camera)
    {
        if (!useUpdate)
            DoBillboarding(camera);
    }
}
