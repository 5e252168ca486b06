namespace Gloamcraft.Framework;

public static class ParticleSystemExtensions
{
    public static void EnableEmission(this ParticleSystem particles, bool on) => particles.Emission = on;

    /// <summary>Only affects particles that are emitted afterwards.</summary>
    public static void SetMainStartColor(this ParticleSystem particles, Color color) => particles.StartColor = color;
}
