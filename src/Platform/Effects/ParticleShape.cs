namespace Gloamcraft.Platform;

/// <summary>Where particles begin, and in which direction they leave.</summary>
public enum ParticleShape
{
    /// <summary>In the middle, upwards.</summary>
    Point,

    /// <summary>Outwards from a ball.</summary>
    Ball,

    /// <summary>On a flat ring, outwards. A burst is spread evenly.</summary>
    Ring,

    /// <summary>Anywhere on a flat disc, upwards within a cone.</summary>
    Cone,

    /// <summary>Anywhere in a box, upwards within a cone.</summary>
    Box,

    /// <summary>Outwards from the upper half of a ball.</summary>
    Dome,
}
