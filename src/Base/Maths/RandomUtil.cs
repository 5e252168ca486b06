namespace Gloamcraft.Base;

/// <summary>Generates random values with any generator. The order in which random numbers are used is fixed.</summary>
public static class RandomExtensions
{
    /// <summary>Returns an integer in the given range, including both ends.</summary>
    public static int GetRandomInt(this Random random, int minValue, int maxValue) =>
        minValue + (int)((maxValue - minValue + 1) * random.NextDouble());

    public static bool GetRandomBool(this Random random) => random.NextDouble() < 0.5;

    public static Vector2 GetRandomVector2(this Random random)
    {
        var x = random.GetRandomFloat();
        return new Vector2(x, random.GetRandomFloat());
    }

    /// <summary>The result can be exactly 1, because a number just below 1 may be rounded up.</summary>
    public static float GetRandomFloat(this Random random) => (float)random.NextDouble();

    /// <summary>The parameter <paramref name="variance"/> is used as the standard deviation.</summary>
    public static double GetNormalDistributionRandom(this Random random, double mean, double variance)
    {
        var first = NotZero(random.NextDouble());
        return Math.Sqrt(-2d * Math.Log(first)) * Math.Sin(random.NextDouble() * 6.283185307179586) * variance + mean;
    }

    /// <inheritdoc cref="GetNormalDistributionRandom(Random, double, double)"/>
    public static float GetNormalDistributionRandom(this Random random, float mean, float variance)
    {
        var first = (float)NotZero(random.NextDouble());
        return MathF.Sqrt(MathF.Log(first) * -2f) * MathF.Sin((float)random.NextDouble() * 6.2831855f) * variance + mean;
    }

    // The logarithm of 0 would make the result infinite.
    private static double NotZero(double draw) => draw == 0d ? 1e-10 : draw;
}

/// <summary>
/// Generates random values with a generator that the whole process shares. Battles have their own generator, which is
/// reproducible.
/// </summary>
public static class RandomUtil
{
    private static readonly Random random = Random.Shared;

    public static int GetRandomInt(int minValue, int maxValue) => random.GetRandomInt(minValue, maxValue);

    public static bool GetRandomBool() => random.GetRandomBool();

    public static Vector2 GetRandomVector2() => random.GetRandomVector2();

    public static float GetRandomFloat() => random.GetRandomFloat();

    public static double GetNormalDistributionRandom(double mean, double variance) =>
        random.GetNormalDistributionRandom(mean, variance);

    public static float GetNormalDistributionRandom(float mean, float variance) =>
        random.GetNormalDistributionRandom(mean, variance);
}
