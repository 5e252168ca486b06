using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

public sealed partial class ParticleSystem
{
    private static readonly List<ParticleSystem> PushingSystems = [];

    /// <summary>
    /// The strength of the distortion that the first particle causes. This particle must be a ring on the ground.
    /// </summary>
    [Authored] private float push;

    /// <summary>All active systems that can cause a distortion.</summary>
    public static ReadOnlySpan<ParticleSystem> Pushing => CollectionsMarshal.AsSpan(PushingSystems);

    /// <summary>Returns the current shock wave. Its strength is 0 when there is none.</summary>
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
