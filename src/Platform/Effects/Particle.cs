namespace Gloamcraft.Platform;

/// <summary>Place and speed are those of the world, or of the system's object when its particles are local.</summary>
internal struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Life, Size, Rotation, Turning;
    public Color Color;

    /// <summary>It has come down, and keeps the direction in which it fell.</summary>
    public bool Landed;
}
