namespace Gloamcraft.Battle;

/// <summary>The position and size of a creep at one moment.</summary>
public readonly record struct Stand(NVector2 Position, NFloat Size)
{
    public Stand(Creep creep) : this(creep.Position, creep.PhysicalSize)
    {
    }

    /// <summary>True if it is ahead of the start and its body overlaps the line.</summary>
    public bool IsInLine(NVector2 start, NVector2 direction, NFloat width) =>
        NVector2.Dot(Position - start, direction) > NFloat.Zero
        && Position.DistanceToLine(start, direction) < width * NFloat.Half + Size;

    /// <summary>True if any part of the body overlaps the rectangle.</summary>
    public bool IsInRect(NRect rect) =>
        new NRect(rect.x, rect.y, rect.width + Size * 2, rect.height + Size * 2).Contains(Position);
}

/// <summary>
/// The recent positions of all creeps. A cast is aimed more than a second before the peers play it, so its targets are
/// checked against older positions.
/// </summary>
public sealed class PositionHistory
{
    /// <summary>Measured in ticks. A connection may be interrupted for up to 20 seconds before a cast gets through.</summary>
    private const int Length = 25_000 / Tick.DiscreteTickSize;

    private readonly List<(Creep Creep, Stand Stand)>?[] ticks = new List<(Creep, Stand)>?[Length];
    private long last;

    /// <param name="tick">The number of completed ticks.</param>
    public void Note(long tick, List<Creep> creeps)
    {
        last = tick;
        var stands = ticks[tick % Length] ??= new();
        stands.Clear();
        stands.EnsureCapacity(creeps.Count);
        for (var i = 0; i < creeps.Count; i++)
            stands.Add((creeps[i], new Stand(creeps[i])));
    }

    /// <summary>
    /// The positions from the first to the last tick, inclusive. Positions older than the recorded history are missing.
    /// </summary>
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
