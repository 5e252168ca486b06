namespace Gloamcraft.Platform;

/// <summary>Draws a picture for each particle of the <see cref="ParticleSystem"/> on the same object.</summary>
public sealed class ParticleRenderer : EffectRenderer
{
    /// <summary>The cosine below which the object's x axis counts as pointing to the left of the screen.</summary>
    private const float MirrorThreshold = -0.7f;

    [Authored] private ParticleFacing facing;

    /// <summary>The width and height of a picture for a particle with the size 1. A negative width mirrors it.</summary>
    [Authored] private Vector2 proportions = new(1, 1);

    /// <summary>The vertical position of the particle in its picture, from 0 at the bottom to 1 at the top.</summary>
    [Authored] private float pivot = 0.5f;

    /// <summary>Lengthens a stretched picture by the distance that the particle covers in this time in seconds.</summary>
    [Authored] private float stretch;

    /// <summary>
    /// Moves the pictures towards the camera by this distance, so that the ground or a figure doesn't cut through them.
    /// </summary>
    [Authored] private float nearer;

    /// <summary>How much the particles are lit by flames and spells.</summary>
    [Authored] private float lit;

    private ParticleSystem? system;
    private int capacity;

    public override Bounds Bounds
    {
        get
        {
            if (!HasParticles)
                return default;
            var min = system.Particles[0].Position;
            var max = system.Particles[0].Position;
            var reach = 0f;
            foreach (ref readonly var particle in system.Particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                var length = system.SizeOf(particle) * (MathF.Abs(proportions.x) + proportions.y);
                reach = MathF.Max(reach, stretch > 0 ? length + particle.Velocity.Length * stretch : length);
            }

            var bounds = Bounds.Between(min - Vector3.One * reach, max + Vector3.One * reach);
            return system.IsLocal ? bounds.Transformed(Transform.LocalToWorld) : bounds;
        }
    }

    internal override Mesh? DrawnMesh => HasParticles ? Drawn : null;

    [System.Diagnostics.CodeAnalysis.MemberNotNullWhen(true, nameof(system))]
    private bool HasParticles => system.Alive() && system.ParticleCount > 0;

    internal override void Face(in Viewpoint eye)
    {
        if (!HasParticles)
            return;
        MakeRoom(system.Capacity);
        var particles = system.Particles;
        var positions = Drawn.PositionChannel.Resize(particles.Length * 4);
        var colors = Drawn.ColorChannel.Resize(particles.Length * 4);
        var toWorld = system.IsLocal ? Transform.LocalToWorld : Matrix4x4.Identity;
        var tint = GroupColor;
        var isLit = lit > 0 && SpellGlow.Count > 0;
        for (var i = 0; i < particles.Length; i++)
        {
            ref readonly var particle = ref particles[i];
            var place = toWorld.Point(particle.Position);
            var (across, along) = Sides(particle, system.SizeOf(particle), toWorld, eye, eye.From(place));
            var foot = place - along * pivot - across / 2;
            positions[i * 4] = eye.Nearer(foot, nearer);
            positions[i * 4 + 1] = eye.Nearer(foot + along, nearer);
            positions[i * 4 + 2] = eye.Nearer(foot + along + across, nearer);
            positions[i * 4 + 3] = eye.Nearer(foot + across, nearer);
            var color = system.ColorOf(particle) * tint;
            colors.Slice(i * 4, 4).Fill(isLit ? color + SpellGlow.At(place) * lit : color);
        }

        QuadStrips.Fill(Drawn, particles.Length);
    }

    protected internal override void EngineAwake()
    {
        base.EngineAwake();
        system = SceneObject.GetComponent<ParticleSystem>();
    }

    /// <summary>Returns the bottom and left edges of a particle's picture in world coordinates.</summary>
    private (Vector3 Across, Vector3 Along) Sides(
        in Particle particle, float size, in Matrix4x4 toWorld, in Viewpoint eye, Vector3 toEye)
    {
        var width = size * proportions.x;
        var height = size * proportions.y;
        var (sin, cos) = MathF.SinCos(particle.Rotation * MathF.PI / 180);
        if (facing == ParticleFacing.Flat)
        {
            var x = Axis(Vector3.Right);
            var z = Axis(Vector3.Forward);
            return ((x * cos + z * sin) * width, (z * cos - x * sin) * height);
        }

        var thickness = toWorld.Direction(Vector3.Right).Length;
        if (facing == ParticleFacing.Upright)
        {
            var up = Axis(Vector3.Up);
            var right = Vector3.Cross(toEye, up).Normalized * thickness;
            var tilted = up.Normalized * thickness;
            var lean = right.Normalized * up.Length;
            return ((right * cos + tilted * sin) * width, (up * cos - lean * sin) * height);
        }

        var flight = toWorld.Direction(particle.Velocity);
        if (facing == ParticleFacing.Stretched && Vector3.Cross(toEye, flight).Normalized is { SquaredLength: > 0 } side)
        {
            return (side * (width * thickness), flight.Normalized * (height * thickness)
                + flight * (particle.Landed ? 0 : stretch));
        }

        // If the object is mirrored or turned around, its pictures are mirrored too, so that they face forwards for both players.
        var sideways = Vector3.Dot(Axis(Vector3.Right).Normalized, eye.Right) < MirrorThreshold ? -eye.Right : eye.Right;
        width *= thickness;
        height *= thickness;
        return ((sideways * cos + eye.Up * sin) * width, (eye.Up * cos - sideways * sin) * height);
    }

    /// <summary>For particles in world coordinates, the scale was already applied when they were emitted.</summary>
    private Vector3 Axis(Vector3 own)
    {
        var axis = Transform.LocalToWorld.Direction(own);
        return system!.IsLocal ? axis : axis.Normalized;
    }

    /// <summary>
    /// Enlarges the mesh when the capacity of the system grows, so that no memory is allocated later during a frame.
    /// </summary>
    private void MakeRoom(int particles)
    {
        if (particles <= capacity)
            return;
        capacity = particles;
        Drawn.PositionChannel.Resize(capacity * 4);
        Drawn.ColorChannel.Resize(capacity * 4);
        QuadStrips.Fill(Drawn, capacity);
    }
}
