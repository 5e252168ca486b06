using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Counts frames, sorts them by their length, and tells how many more there should have been.</summary>
public sealed class FrameCounter
{
    /// <summary>So much longer than it should be, a frame still counts as in time.</summary>
    private const float Tolerance = 1.05f;

    /// <summary>Stands in when there is no target.</summary>
    private const int UsualFrameRate = 60;

    private static readonly float[] FrametimeBinConfig = [16.66f, 25, 33.33f, 41.66f, 50, 100];

    private readonly BinPair[] bins = FrametimeBinConfig
        .Select((upper, i) => new BinPair(i == 0 ? 0 : FrametimeBinConfig[i - 1] * Tolerance, upper * Tolerance)).ToArray();

    public int TargetFrameRate { get; set; } = UsualFrameRate;
    public int FrameCount { get; private set; }
    public int DroppedFrameCount { get; private set; }
    public IReadOnlyList<BinPair> Bins => bins;

    /// <summary>In seconds; none before the first frame.</summary>
    public double? LastEndOfFrameTime { get; private set; }

    public void OnEndOfFrame(double now)
    {
        FrameCount++;
        if (LastEndOfFrameTime is { } last)
            Measure(now - last);
        LastEndOfFrameTime = now;
    }

    /// <summary>The next frame is still measured from the last.</summary>
    public void Clear()
    {
        FrameCount = DroppedFrameCount = 0;
        foreach (ref var bin in bins.AsSpan())
            bin.Count = 0;
    }

    private void Measure(double seconds)
    {
        var index = 0;
        while (index < bins.Length - 1 && (float)(seconds * 1000) > bins[index].Maximum)
            index++;
        bins[index].Count++;
        var framesTooLong = seconds * (TargetFrameRate > 0 ? TargetFrameRate : UsualFrameRate) - Tolerance;
        if (framesTooLong > 0)
            DroppedFrameCount += (int)Math.Ceiling(framesTooLong);
    }
}
