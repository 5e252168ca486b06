namespace Gloamcraft.Platform;

/// <summary>
/// The position and velocity are in world coordinates, or in those of the system's object when its particles are local.
/// </summary>
internal struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Rotation, Turning;
    public Color Color;

    /// <summary>Whether the particle has reached the ground. It then keeps the direction in which it fell.</summary>
    public bool Landed;
}
