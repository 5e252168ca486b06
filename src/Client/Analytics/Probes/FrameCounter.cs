using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Counts frames by their duration, and estimates the number of dropped frames.</summary>
public sealed class FrameCounter
{
    /// <summary>A frame may take this much longer than its target duration and still counts as on time.</summary>
    private const float Tolerance = 1.05f;

    /// <summary>Used when no target frame rate is set.</summary>
    private const int UsualFrameRate = 60;

    private static readonly float[] FrametimeBinConfig = [16.66f, 25, 33.33f, 41.66f, 50, 100];

    private readonly BinPair[] bins = FrametimeBinConfig
        .Select((upper, i) => new BinPair(i == 0 ? 0 : FrametimeBinConfig[i - 1] * Tolerance, upper * Tolerance)).ToArray();

    public int TargetFrameRate { get; set; } = UsualFrameRate;
    public int FrameCount { get; private set; }
    public int DroppedFrameCount { get; private set; }
    public IReadOnlyList<BinPair> Bins => bins;

    /// <summary>In seconds. Null before the first frame.</summary>
    public double? LastEndOfFrameTime { get; private set; }

    public void OnEndOfFrame(double now)
    {
        FrameCount++;
        if (LastEndOfFrameTime is { } last)
            Measure(now - last);
        LastEndOfFrameTime = now;
    }

    /// <summary>Resets the counts. The time of the last frame is kept, so that the next one can be measured.</summary>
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
