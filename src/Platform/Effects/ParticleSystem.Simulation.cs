namespace Gloamcraft.Platform;

public sealed partial class ParticleSystem
{
    // What is seen decides nothing: an ordinary random source will do.
    private static readonly Random Random = new();

    private struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Rotation, Turning;
        public Color Color;
    }

    private protected override void Animate(float seconds)
    {
        Move(seconds);
        if (IsPlaying)
            Emit(seconds);
        if (count > 0)
            Draw();
    }

    private void Move(float seconds)
    {
        var kept = MathF.Max(0, 1 - drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particles[i--] = particles[--count];
                continue;
            }

            particle.Velocity = particle.Velocity * kept + new Vector3(0, -gravity * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Turning * seconds;
        }
    }

    private void Emit(float seconds)
    {
        time += seconds;
        if (time >= duration)
        {
            if (!loop)
                IsPlaying = false;
            else
                (time, owed) = (time - duration, owed + burst);
        }

        if (!emission)
        {
            owed = 0;
            return;
        }

        owed += rate * seconds;
        for (; owed >= 1; owed--)
            Add();
    }

    private void Add()
    {
        if (count >= maximum)
            return;
        if (particles.Length < maximum)
            Array.Resize(ref particles, maximum);
        var (place, direction) = Start();
        particles[count++] = new Particle
        {
            Position = Transform.TransformPoint(place),
            Velocity = Transform.TransformDirection(direction) * Between(speed),
            Life = MathF.Max(Between(life), 0.01f),
            Size = Between(size) * Transform.Scale.x,
            Rotation = Between(startRotation),
            Turning = Between(turning),
            Color = startColor,
        };
    }

    private (Vector3 Place, Vector3 Direction) Start()
    {
        if (shapeMesh.Alive() && shapeMesh.VertexCount > 0)
        {
            var vertex = Random.Next(shapeMesh.VertexCount);
            return (shapeMesh.Positions[vertex], shapeMesh.Normals.Length > vertex ? shapeMesh.Normals[vertex] : Vector3.Up);
        }

        var angle = Random.NextSingle() * MathF.Tau;
        var (sin, cos) = MathF.SinCos(angle);
        switch (shape)
        {
            case ParticleShape.Ring:
                var outwards = new Vector3(cos, 0, sin);
                return (outwards * radius, outwards);
            case ParticleShape.Cone:
                var lean = MathF.Sin(spread * MathF.PI / 180) * MathF.Sqrt(Random.NextSingle());
                return (new Vector3(cos, 0, sin) * (radius * Random.NextSingle()), new Vector3(cos * lean, MathF.Sqrt(1 - lean * lean), sin * lean));
            case ParticleShape.Ball:
                var height = Random.NextSingle() * 2 - 1;
                var flat = MathF.Sqrt(1 - height * height);
                var direction = new Vector3(cos * flat, height, sin * flat);
                return (direction * radius, direction);
            default:
                return (Vector3.Zero, Vector3.Up);
        }
    }

    private static float Between(Vector2 range) => range.x + (range.y - range.x) * Random.NextSingle();

    /// <summary>Four corners a particle, turned towards the main camera.</summary>
    private void Draw()
    {
        var camera = Camera.Main;
        var right = camera.Alive() ? camera.Transform.Right : Vector3.Right;
        var up = camera.Alive() ? camera.Transform.Up : Vector3.Up;
        var positions = Drawn.PositionChannel.Resize(count * 4);
        var colors = Drawn.ColorChannel.Resize(count * 4);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var part = particle.Age / particle.Life;
            var half = particle.Size * sizeOverLife.Evaluate(part) / 2;
            var (sin, cos) = MathF.SinCos(particle.Rotation * MathF.PI / 180);
            var x = (right * cos + up * sin) * half;
            var y = (up * cos - right * sin) * half;
            positions[i * 4] = particle.Position - x - y;
            positions[i * 4 + 1] = particle.Position - x + y;
            positions[i * 4 + 2] = particle.Position + x + y;
            positions[i * 4 + 3] = particle.Position + x - y;
            var color = particle.Color;
            color.a *= Math.Clamp(alphaOverLife.Evaluate(part), 0, 1);
            colors.Slice(i * 4, 4).Fill(color);
        }

        QuadStrips.Fill(Drawn, count);
        Drawn.RecalculateBounds();
    }
}
