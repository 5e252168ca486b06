/*
 * Counts pings, responses and lost connections, and collects latencies. Each response goes into
 * one histogram bucket and also into the global statistics, both of which keep only running sums
 * instead of samples. A ping counts as dropped until its response arrives, so PackageDrop includes
 * those still under way.
 */
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Statistics about the quality of the UDP connection during a battle.</summary>
public sealed class ConnectionStats
{
    public int PacketsSent { get; private set; }
    public int PacketsReceived { get; private set; }
    public int ConnectionLostCnt { get; private set; }

    /// <summary>The histogram of latencies. Each latency is counted in the first bucket with a higher limit.</summary>
    public IReadOnlyList<MeanLatency> LatencyStats { get; } =
        [.. new[] { 30, 50, 100, 200, 300, 500, 1000, (double)long.MaxValue }.Select(limit => new MeanLatency(limit))];

    /// <summary>
    /// The limit of 0 has no effect, because this object isn't searched by limit.
    /// </summary>
    public MeanLatency GlobalLatencyStats { get; } = new(0);

    /// <summary>The fraction of pings without a response.</summary>
    public double PackageDrop => PacketsSent == 0 ? 0 : (double)(PacketsSent - PacketsReceived) / PacketsSent;

    public void OnPacketSent() => PacketsSent++;

    public void OnConnectionLost() => ConnectionLostCnt++;

    /// <param name="latency">In milliseconds.</param>
    public void OnPacketReceived(long latency)
    {
        PacketsReceived++;
        // Limits are exclusive and the buckets ascend: 29 ms falls into the bucket of 30, but 30
        // ms into that of 50.
        LatencyStats.FirstOrDefault(bucket => bucket.UpperLimit > latency)?.Add(latency);
        GlobalLatencyStats.Add(latency);
    }

    public sealed class MeanLatency(double upperLimit)
    {
        private double totalSquareSumLatency;
        private double totalSumLatency;

        public double UpperLimit => upperLimit;
        public double Max { get; private set; }
        /// <summary>
        /// Stays at this value until the first sample, so check SampleSize before showing it.
        /// </summary>
        public double Min { get; private set; } = float.MaxValue;
        public int SampleSize { get; private set; }
        public double Mean => SampleSize == 0 ? 0 : totalSumLatency / SampleSize;

        /// <summary>
        /// The root of the mean square minus the squared mean. For 10 and 20 that is 250 - 225 =
        /// 25, so 5. Rounding can make the difference slightly negative, and Math.Max then prevents
        /// NaN.
        /// </summary>
        public double StdDev => SampleSize == 0
            ? 0
            : Math.Sqrt(Math.Max(0, totalSquareSumLatency / SampleSize - Mean * Mean));

        public void Add(long latency)
        {
            SampleSize++;
            totalSumLatency += latency;
            totalSquareSumLatency += latency * latency;
            Min = Math.Min(Min, latency);
            Max = Math.Max(Max, latency);
        }
    }
}
