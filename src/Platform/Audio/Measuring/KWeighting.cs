namespace Gloamcraft.Platform;

/// <summary>
/// Filters sound by the sensitivity of the human ear: high frequencies become louder and very low ones quieter. The two filters
/// are defined in ITU-R BS.1770. Their coefficients are converted to any sample rate.
/// </summary>
internal struct KWeighting
{
    private Filter head, depth;

    public KWeighting(int sampleRate)
    {
        var k = Math.Tan(Math.PI * 1681.974450955533 / sampleRate);
        const double Quality = 0.7071752369554196;
        var high = Math.Pow(10, 3.999843853973347 / 20);
        var band = Math.Pow(high, 0.4996667741545416);
        head = new Filter(high + band * k / Quality + k * k, 2 * (k * k - high), high - band * k / Quality + k * k, k, Quality);

        k = Math.Tan(Math.PI * 38.13547087602444 / sampleRate);
        const double DeepQuality = 0.5003270373238773;
        var unit = 1 + k / DeepQuality + k * k;
        depth = new Filter(unit, -2 * unit, unit, k, DeepQuality);
    }

    public double Next(double sample) => depth.Next(head.Next(sample));

    private struct Filter(double b0, double b1, double b2, double k, double quality)
    {
        private readonly double unit = 1 + k / quality + k * k;
        private double first, second;

        public double Next(double sample)
        {
            var result = (b0 * sample + first) / unit;
            first = b1 * sample - 2 * (k * k - 1) * result + second;
            second = b2 * sample - (1 - k / quality + k * k) * result;
            return result;
        }
    }
}
