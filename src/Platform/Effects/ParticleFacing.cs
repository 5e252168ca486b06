namespace Gloamcraft.Platform;

/// <summary>The orientation of a particle's picture.</summary>
public enum ParticleFacing
{
    Camera,

    /// <summary>
    /// Lies in the x-z plane of the object with its top towards z. It is used for rings and marks on the ground.
    /// </summary>
    Flat,

    /// <summary>
    /// Stands along the object's y axis and only rotates around it. It is used for beams, pillars and growing things.
    /// </summary>
    Upright,

    /// <summary>The top points in the direction of movement. It is used for sparks and arrows.</summary>
    Stretched,
}
