namespace Gloamcraft.Base;

/// <summary>Draws from any generator of the framework, in a fixed order.</summary>
public static class RandomExtensions
{
    /// <summary>A whole number from the lower to the upper value, both included.</summary>
    public static int GetRandomInt(this Random random, int minValue, int maxValue) =>
        minValue + (int)((maxValue - minValue + 1) * random.NextDouble());

    public static bool GetRandomBool(this Random random) => random.NextDouble() < 0.5;

    public static Vector2 GetRandomVector2(this Random random)
    {
        var x = random.GetRandomFloat();
        return new Vector2(x, random.GetRandomFloat());
    }

    /// <summary>Can be exactly 1, when a draw just below is narrowed.</summary>
    public static float GetRandomFloat(this Random random) => (float)random.NextDouble();

    /// <summary>The variance acts as the standard deviation.</summary>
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

/// <summary>The same draws from the generator that the whole process shares. Battles have their own, reproducible one.</summary>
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
