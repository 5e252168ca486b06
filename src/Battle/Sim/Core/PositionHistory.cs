namespace Gloamcraft.Battle;

/// <summary>Where a creep stands, and how much room it takes.</summary>
public readonly record struct Stand(NVector2 Position, NFloat Size)
{
    public Stand(Creep creep) : this(creep.Position, creep.PhysicalSize)
    {
    }

    /// <summary>Strictly ahead of the start, with a body that reaches into the line.</summary>
    public bool IsInLine(NVector2 start, NVector2 direction, NFloat width) =>
        NVector2.Dot(Position - start, direction) > NFloat.Zero
        && Position.DistanceToLine(start, direction) < width * NFloat.Half + Size;

    /// <summary>Of a body, too, that reaches in from outside.</summary>
    public bool IsInRect(NRect rect) =>
        new NRect(rect.x, rect.y, rect.width + Size * 2, rect.height + Size * 2).Contains(Position);
}

/// <summary>Where all creeps have stood lately: a cast is aimed a second and more before the peers play it.</summary>
public sealed class PositionHistory
{
    /// <summary>In ticks: a line may be down for 20 seconds until a cast gets through.</summary>
    private const int Length = 25_000 / Tick.DiscreteTickSize;

    private readonly List<(Creep Creep, Stand Stand)>?[] ticks = new List<(Creep, Stand)>?[Length];
    private long last;

    /// <param name="tick">How many ticks are done.</param>
    public void Note(long tick, List<Creep> creeps)
    {
        last = tick;
        var stands = ticks[tick % Length] ??= new();
        stands.Clear();
        stands.EnsureCapacity(creeps.Count);
        for (var i = 0; i < creeps.Count; i++)
            stands.Add((creeps[i], new Stand(creeps[i])));
    }

    /// <summary>Both ends count. What is too long ago is forgotten.</summary>
    public IEnumerable<Stand> Of(Creep creep, long firstTick, long lastTick)
    {
        for (var tick = Math.Max(firstTick, Math.Max(1, last - Length + 1)); tick <= Math.Min(lastTick, last); tick++)
        {
            foreach (var noted in ticks[tick % Length] ?? [])
            {
                if (noted.Creep == creep)
                    yield return noted.Stand;
            }
        }
    }
}
