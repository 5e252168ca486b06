namespace Gloamcraft.Framework;

/// <summary>Rotates its object continuously.</summary>
public sealed class SimpleRotation : Component
{
    /// <summary>In degrees per second around each axis.</summary>
    [Authored] private Vector3 rotationSpeed;
    [Authored] private Space space;

    public enum Space
    {
        Self,
        World,
    }

    protected override void EngineUpdate() => Transform.Rotate(rotationSpeed * Clock.FrameTime, space == Space.World);
}
