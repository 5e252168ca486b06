using System.Linq;
using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Measures how long a section of code took in each of the last frames, in milliseconds.</summary>
public sealed class CodeSectionDurationMonitor(string name, int historySize, TimeProvider time)
{
    public const int DefaultHistorySize = 30;

    private readonly double[] history = new double[historySize];
    private long startedAt;
    private int lastIncrementalFrame = -1;

    /// <summary>Frames in which the section didn't run count as 0.</summary>
    public float Average => (float)history.Average();

    private ref double ThisFrame => ref history[Clock.Frame % history.Length];

    private double Elapsed => time.GetElapsedTime(startedAt).TotalMilliseconds;

    public void Start() => startedAt = time.GetTimestamp();

    public void Stop() => ThisFrame = Elapsed;

    /// <summary>Ends a measurement and adds it to those of the same frame.</summary>
    public void StopIncremental()
    {
        ThisFrame = Elapsed + (lastIncrementalFrame == Clock.Frame ? ThisFrame : 0);
        lastIncrementalFrame = Clock.Frame;
    }

    public void ClearIncremental() => ThisFrame = 0;

    public void WriteTo(StringBuilder text) => text.AppendLine($"{name}: Avg={Average:0.00};");
}
