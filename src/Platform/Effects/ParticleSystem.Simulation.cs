namespace Gloamcraft.Platform;

public sealed partial class ParticleSystem
{
    // Particles don't affect a battle, so they don't use its reproducible random numbers.
    private static readonly Random Random = new();

    private float time, pendingParticles;
    private bool burstIsDue;
    private Vector3? lastPosition;

    private bool Emits => emission && !stopped && EffectGroup.Emits(group);

    void IAnimated.Animate(float seconds)
    {
        if (count > 0)
            Move(seconds);
        if (IsPlaying)
            Emit(seconds);
    }

    private void Move(float seconds)
    {
        var kept = MathF.Exp(-drag * seconds);
        var fall = new Vector3(0, -gravity * seconds * (local ? 1 : MathF.Abs(Transform.Scale.y)));
        var turn = Quaternion.AngleAxis(swirl * seconds, Vector3.Up);
        var middle = local ? Vector3.Zero : Transform.Position;
        var holds = holdAt > 0 && Emits;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var oldest = holds ? MathF.Max(particle.Age, particle.Life * holdAt) : float.MaxValue;
            particle.Age = MathF.Min(particle.Age + seconds, oldest);
            if (particle.Age >= particle.Life || particle.Landed)
                continue;
            particle.Velocity = particle.Velocity * kept + fall;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Turning * seconds;
            if (swirl != 0)
            {
                particle.Position = middle + turn * (particle.Position - middle);
                particle.Velocity = turn * particle.Velocity;
            }
            if (lands && particle.Position.y < 0 && particle.Velocity.y < 0)
                Land(ref particle);
        }

        RemoveEnded();
    }

    /// <summary>
    /// Moves the particle back to the point where it has reached the ground, because a long frame may have moved it further.
    /// </summary>
    private static void Land(ref Particle particle)
    {
        particle.Position -= particle.Velocity * (particle.Position.y / particle.Velocity.y);
        particle.Landed = true;
    }

    /// <summary>Keeps the order of the remaining particles. Otherwise overlapping pictures would flicker.</summary>
    private void RemoveEnded()
    {
        var left = 0;
        for (var i = 0; i < count; i++)
        {
            if (particles[i].Age < particles[i].Life)
                particles[left++] = particles[i];
        }

        count = left;
    }

    private void Emit(float seconds)
    {
        var before = time;
        time += seconds;
        if (time < 0)
            return;
        var moved = Transform.Position - (lastPosition ?? Transform.Position);
        lastPosition = Transform.Position;
        if (Emits)
            EmitBetween(MathF.Max(before, 0), loop ? time : MathF.Min(time, duration), moved);
        burstIsDue = false;
        if (time < duration)
            return;
        if (loop)
        {
            time = duration > 0 ? time % duration : 0;
            burstIsDue = true;
        }
        else
        {
            IsPlaying = false;
        }
    }

    /// <summary>
    /// Emits the particles of a time interval. They are distributed over the interval, so that fast systems don't emit them in
    /// clusters.
    /// </summary>
    private void EmitBetween(float from, float to, Vector3 moved)
    {
        var firstAngle = Random.NextSingle();
        for (var i = 0; burstIsDue && i < burst; i++)
            Add(0, firstAngle + (float)i / burst, Vector3.Zero);

        pendingParticles += rate * (to - from);
        var due = (int)pendingParticles;
        pendingParticles -= due;
        for (var i = 1; i <= due; i++)
        {
            var share = (float)i / due;
            Add(duration > 0 ? (from + (to - from) * share) / duration : 0, Random.NextSingle(), moved * (share - 1));
        }
    }

    private void Add(float partOfRound, float partOfCircle, Vector3 behind)
    {
        if (count >= maximum)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Min(maximum, Math.Max(count * 2, burst + (int)(rate * life.y) + 2)));
        var (place, direction) = Start(partOfCircle);
        var toWorld = local ? Matrix4x4.Identity : Transform.LocalToWorld;
        particles[count++] = new Particle
        {
            Position = toWorld.Point(place + travel * partOfRound) + (local ? Vector3.Zero : behind),
            Velocity = toWorld.Direction(direction * Between(speed) + velocity),
            Life = MathF.Max(Between(life), 0.01f),
            Size = Between(size) * toWorld.Direction(Vector3.Up).Length,
            Rotation = Between(startRotation),
            Turning = Between(turning),
            Color = startColor,
        };
    }

    private (Vector3 Place, Vector3 Direction) Start(float partOfCircle)
    {
        if (shapeMesh.Alive() && shapeMesh.VertexCount > 0)
        {
            var vertex = Random.Next(shapeMesh.VertexCount);
            return (shapeMesh.Positions[vertex], shapeMesh.Normals.Length > vertex ? shapeMesh.Normals[vertex] : Vector3.Up);
        }

        var (sin, cos) = MathF.SinCos(partOfCircle * MathF.Tau);
        var outwards = new Vector3(cos, 0, sin);
        switch (shape)
        {
            case ParticleShape.Ring:
                return (outwards * radius, outwards);
            case ParticleShape.Cone:
                return (outwards * (radius * MathF.Sqrt(Random.NextSingle())), WithinCone(outwards));
            case ParticleShape.Box:
                var inBox = new Vector3(Random.NextSingle() - 0.5f, Random.NextSingle() - 0.5f, Random.NextSingle() - 0.5f);
                return (Vector3.Scale(inBox, box), WithinCone(outwards));
            case ParticleShape.Ball or ParticleShape.Dome:
                var height = shape == ParticleShape.Dome ? Random.NextSingle() : Random.NextSingle() * 2 - 1;
                var direction = outwards * MathF.Sqrt(1 - height * height) + new Vector3(0, height);
                return (direction * radius, direction);
            default:
                return (Vector3.Zero, Vector3.Up);
        }
    }

    private Vector3 WithinCone(Vector3 outwards)
    {
        var lean = MathF.Sin(spread * MathF.PI / 180) * MathF.Sqrt(Random.NextSingle());
        return outwards * lean + new Vector3(0, MathF.Sqrt(1 - lean * lean));
    }

    private static float Between(Vector2 range) => range.x + (range.y - range.x) * Random.NextSingle();
}
