/*
 * Wraps one System.Random in an instance that is created on first use under a lock. Initialize has
 * to be called before the first draw, because the draws reach the generator through Source, which
 * throws until then. The draws all advance the same sequence, so a seed reproduces results only if
 * the calls come in the same order.
 */
using System.Threading;

namespace Gloamcraft.Battle.BehaviourMaths;

/// <summary>A random generator shared by the whole process. The simulation never uses it.</summary>
public sealed class SeededRandom
{
    public const int NumberOfBitsInAByte = 8;

    private static readonly Lock SyncRoot = new();
    private static SeededRandom? instance;

    private Random? random;

    private SeededRandom()
    {
    }

    public static SeededRandom Instance
    {
        get
        {
            lock (SyncRoot)
                return instance ??= new SeededRandom();
        }
    }

    private Random Source => random ?? throw new InvalidOperationException(
        "The SeededRandom has not been properly initialized. Use the Initialize() method to do that.");

    /// <summary>
    /// Folds the upper half of the seed into the lower half, so that both count: 0x100000002
    /// becomes 2 ^ 1 = 3. The unchecked cast drops the remaining upper bits.
    /// </summary>
    public void Initialize(long seed) => Initialize(unchecked((int)(seed ^ (seed >> 32))));

    /// <summary>
    /// Calling this again replaces the generator and restarts the sequence.
    /// </summary>
    public void Initialize(int seed) => random = new Random(seed);

    public int NextInt() => Source.Next();

    public int NextInt(int maxValue) => Source.Next(maxValue);

    public int NextInt(int minValue, int maxValue) => Source.Next(minValue, maxValue);

    /// <summary>
    /// Random.Next excludes its upper bound, hence the + 1: 1 and 6 become Next(1, 7).
    /// </summary>
    public int NextIntInclusive(int minValue, int maxValue) => NextInt(minValue, maxValue + 1);

    public float NextFloat() => (float)Source.NextDouble();

    public float NextFloat(float minValue, float maxValue)
    {
        if (minValue > maxValue)
            throw new ArgumentOutOfRangeException(nameof(minValue), "Should be less or equal than maxValue.");
        return MathUtil.ScaleNumberToRange(NextFloat(), 0, 1, minValue, maxValue);
    }

    public Vector2 NextVector2(float minValue, float maxValue) => NextVector2(minValue, maxValue, minValue, maxValue);

    public Vector2 NextVector2(float minX, float maxX, float minY, float maxY)
    {
        // x is drawn before y. Swapping them would change the vectors that a given seed produces.
        var x = NextFloat(minX, maxX);
        return new Vector2(x, NextFloat(minY, maxY));
    }

    public Vector2 NextNormalizedVector2() => NextVector2(-1, 1).Normalized;

    public Vector2 NextVector2IntInclusive(int minValue, int maxValue)
    {
        var x = NextIntInclusive(minValue, maxValue);
        return new Vector2(x, NextIntInclusive(minValue, maxValue));
    }

    public bool NextBool(float probabilityTrue)
    {
        if (probabilityTrue is < 0 or > 1)
            throw new ArgumentOutOfRangeException(nameof(probabilityTrue), "should be between 0 and 1 inclusive");
        // The comparison is strict, so a probability of 0 never yields true, even for a draw of 0.
        return NextFloat() < probabilityTrue;
    }

    /// <summary>Picks a random index with the given weights.</summary>
    public int NextIntWithCustomDistribution(IReadOnlyList<float> weights)
    {
        var total = 0f;
        foreach (var weight in weights)
            total += weight;
        // The weights must add up to more than 0. For an empty list the target range is empty and
        // ScaleNumberToRange throws.
        var draw = NextFloat(0, total);
        var sum = 0f;
        for (var i = 0; i < weights.Count; i++)
        {
            sum += weights[i];
            // With weights 1, 3, 6 and a draw of 3.5, the sums are 1 and then 4, so index 1 is
            // returned. An entry with weight 0 doesn't raise the sum and is never picked.
            if (draw < sum)
                return i;
        }
        throw new InvalidOperationException("The random generated should be in the range of (0," + total + ")");
    }
}
