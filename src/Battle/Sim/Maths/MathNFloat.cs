namespace Gloamcraft.Battle;

/// <summary>
/// Fixed-point maths. The order of operations must not change, because every peer must get bit-identical results.
/// </summary>
public static class MathNFloat
{
    public static readonly NFloat Pi = 3.1415927f;
    public static readonly NFloat TwoPi = 6.2831855f;
    public static readonly NFloat HalfPi = 1.5707964f;
    public static readonly NFloat Deg2Rad = 0.01745329f;
    private static readonly NFloat SinCoeffA = 1.2732395f;
    private static readonly NFloat SinCoeffB = 0.40528473f;
    private static readonly NFloat SinCoeffC = 0.225f;

    public static NFloat Max(NFloat x, NFloat y) => x > y ? x : y;

    public static NFloat Min(NFloat x, NFloat y) => x < y ? x : y;

    public static NFloat Abs(NFloat v) => v.value < 0 ? -v : v;

    public static NFloat Lerp(NFloat a, NFloat b, NFloat t) => a + (b - a) * t;

    /// <summary>Swaps the bounds if they are in the wrong order.</summary>
    public static NFloat Clamp(NFloat value, NFloat min, NFloat max)
    {
        if (max < min)
            (min, max) = (max, min);
        return value < min ? min : value > max ? max : value;
    }

    public static NFloat Clamp01(NFloat value) => Clamp(value, NFloat.Zero, NFloat.One);

    public static NFloat Floor(NFloat v) => v.Floor();

    public static NFloat Ceiling(NFloat v) => v.Ceiling();

    public static NFloat Round(NFloat v) => v.Round();

    public static int FloorToInt(NFloat v) => unchecked((int)(long)v.Floor());

    public static int CeilingToInt(NFloat v) => unchecked((int)(long)v.Ceiling());

    public static int RoundToInt(NFloat v) => unchecked((int)(long)v.Round());

    /// <summary>Rounds to the nearest integer, ties to even.</summary>
    public static int ToInt(NFloat v) => RoundToInt(v);

    public static int Sign(NFloat v) => Math.Sign(v.value);

    /// <summary>
    /// The square root, truncated to a raw step. For values from 2^30 on the result overflows and becomes negative.
    /// </summary>
    public static NFloat Sqrt(NFloat v)
    {
        if (v.value < 0)
            throw new InvalidOperationException();
        return new NFloat((long)unchecked((int)Sqrt32((ulong)v.value << 16)));
    }

    public static uint Sqrt32(ulong n)
    {
        ulong root = 1UL << 31, bit = 1UL << 31;
        while (true)
        {
            if (root * root > n)
                root ^= bit;
            bit >>= 1;
            if (bit == 0)
                return (uint)root;
            root |= bit;
        }
    }

    /// <summary>Approximated by a parabola with one refinement step.</summary>
    public static NFloat Sin(NFloat radian)
    {
        if (radian.value < 0)
            return -Sin(-radian);
        var x = radian % TwoPi;
        var negate = x > Pi;
        if (negate)
            x -= Pi;
        var y = SinCoeffA * x - SinCoeffB * x * x;
        y = y.value < 0 ? (y * -y - y) * SinCoeffC + y : (y * y - y) * SinCoeffC + y;
        return negate ? -y : y;
    }

    // Pi / 2 is one raw step smaller than HalfPi. Using HalfPi here would change every cosine.
    public static NFloat Cos(NFloat radian) => Sin(Pi * NFloat.Half - radian);
}

public static class EasingFunctionsNFloat
{
    public static NFloat EaseOutQuadratic(NFloat progress) =>
        NFloat.One - (progress - NFloat.One) * (progress - NFloat.One);
}
