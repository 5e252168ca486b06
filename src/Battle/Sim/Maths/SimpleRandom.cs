namespace Gloamcraft.Battle;

/// <summary>
/// A 48-bit linear congruential generator. The number of values that each operation draws must be the same on all peers.
/// </summary>
public sealed class SimpleRandom(long seed)
{
    private const long Multiplier = 0x5DEECE66D;
    private const long Addend = 0xB;
    private const long Mask = (1L << 48) - 1;
    private static readonly NFloat RangeStep = 756.ToNFloat();

    private long seed = seed;

    public int next(int bits)
    {
        seed = unchecked(seed * Multiplier + Addend) & Mask;
        return unchecked((int)(seed >> ((48 - bits) & 63)));
    }

    public int nextInt() => next(32);

    public int nextInt(int n)
    {
        if (n <= 0)
            throw new ArgumentException("n must be positive");
        if ((n & -n) == n)
            return (int)((long)n * next(31) >> 31);
        int bits, value;
        do
        {
            bits = next(31);
            value = bits % n;
        }
        while (unchecked(bits - value + (n - 1)) < 0);
        return value;
    }

    public long nextLong() => unchecked(((long)next(32) << 32) + next(32));

    public bool nextBoolean() => next(1) != 0;

    /// <summary>Returns a multiple of 1/4096 in the range from 0 to below 1.</summary>
    public NFloat nextFloat() => new((long)next(12) << 4);

    /// <summary><paramref name="max"/> is exclusive, unless both are equal.</summary>
    public int Range(int min, int max) => min == max ? max : min + nextInt(unchecked(max - min));

    /// <summary>Returns a multiple of 1/756. Draws no number if both ends round to the same multiple.</summary>
    public NFloat Range(NFloat min, NFloat max)
    {
        var a = unchecked((int)(long)(min * RangeStep));
        var b = unchecked((int)(long)(max * RangeStep));
        if (a != b)
            a += nextInt(unchecked(b - a));
        return (NFloat)a / RangeStep;
    }
}
