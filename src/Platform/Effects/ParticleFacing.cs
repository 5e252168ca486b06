namespace Gloamcraft.Platform;

/// <summary>How the picture of a particle stands in the world.</summary>
public enum ParticleFacing
{
    Camera,

    /// <summary>Lies in its object's x and z, the top of the picture towards z: rings and marks on the ground.</summary>
    Flat,

    /// <summary>Stands along its object's y and turns only around that: beams, pillars, things that grow.</summary>
    Upright,

    /// <summary>The top of the picture points where the particle flies: sparks, arrows.</summary>
    Stretched,
}
