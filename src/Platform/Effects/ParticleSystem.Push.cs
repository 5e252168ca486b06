using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

public sealed partial class ParticleSystem
{
    private static readonly List<ParticleSystem> PushingSystems = [];

    /// <summary>How strongly its first particle, a ring on the ground, pushes the air aside.</summary>
    [Authored] private float push;

    /// <summary>All working systems that can push.</summary>
    public static ReadOnlySpan<ParticleSystem> Pushing => CollectionsMarshal.AsSpan(PushingSystems);

    /// <summary>The ring as it is at this moment, without strength when there is none.</summary>
    public ShockWave Wave()
    {
        if (count == 0)
            return default;
        ref readonly var ring = ref Particles[0];
        var toWorld = local ? Transform.LocalToWorld : Matrix4x4.Identity;
        var scale = local ? toWorld.Direction(Vector3.Up).Length : 1;
        return new ShockWave(toWorld.Point(ring.Position), SizeOf(ring) * scale / 2, ColorOf(ring).a * push);
    }
}
