namespace Gloamcraft.Platform;

/// <summary>The area in which particles are emitted, and their initial direction.</summary>
public enum ParticleShape
{
    /// <summary>At the centre, with an upward direction.</summary>
    Point,

    /// <summary>On a sphere, with an outward direction.</summary>
    Ball,

    /// <summary>On a horizontal ring, with an outward direction. The particles of a burst are distributed evenly.</summary>
    Ring,

    /// <summary>On a horizontal disc, with directions inside a cone that points up.</summary>
    Cone,

    /// <summary>Inside a box, with directions inside a cone that points up.</summary>
    Box,

    /// <summary>On the upper half of a sphere, with an outward direction.</summary>
    Dome,
}
