namespace Gloamcraft.Framework;

/// <summary>Turns its object round and round.</summary>
public sealed class SimpleRotation : Component
{
    /// <summary>Degrees a second about each axis.</summary>
    [Authored] private Vector3 rotationSpeed;
    [Authored] private Space space;

    public enum Space
    {
        Self,
        World,
    }

    protected override void EngineUpdate() => Transform.Rotate(rotationSpeed * Clock.FrameTime, space == Space.World);
}
