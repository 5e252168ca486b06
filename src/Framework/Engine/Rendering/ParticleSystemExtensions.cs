namespace Gloamcraft.Framework;

public static class ParticleSystemExtensions
{
    public static void EnableEmission(this ParticleSystem particles, bool on) => particles.Emission = on;

    /// <summary>Of the particles that begin from now on.</summary>
    public static void SetMainStartColor(this ParticleSystem particles, Color color) => particles.StartColor = color;
}
