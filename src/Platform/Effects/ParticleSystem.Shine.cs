using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

public sealed partial class ParticleSystem
{
    private static readonly List<ParticleSystem> ShiningSystems = [];

    /// <summary>The light that the particles cast on their surroundings, relative to their area.</summary>
    [Authored] private float shine;

    /// <summary>The length of the light along the x axis, for particles whose picture is much wider than high.</summary>
    [Authored] private float shineLength;

    /// <summary>All active systems that can cast light.</summary>
    public static ReadOnlySpan<ParticleSystem> Shining => CollectionsMarshal.AsSpan(ShiningSystems);

    /// <summary>Returns the combined light of all particles.</summary>
    public EffectLight Shine()
    {
        var light = new EffectLight();
        if (count == 0)
            return light;
        var toWorld = local ? Transform.LocalToWorld : Matrix4x4.Identity;
        var scale = local ? toWorld.Direction(Vector3.Up).Length : 1;
        var tint = EffectGroup.ColorOf(group);
        foreach (ref readonly var particle in Particles)
        {
            var color = ColorOf(particle) * tint;
            var size = SizeOf(particle) * scale;
            light.Add(toWorld.Point(particle.Position), shineLength / 2, color, color.a * size * size * shine);
        }

        return light;
    }
}
