namespace Gloamcraft.Battle;

/// <summary>Fixed-point maths. The formulas are evaluated in exactly this order: every peer must reach the same bits.</summary>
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

    /// <summary>Bounds in the wrong order are exchanged.</summary>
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

    /// <summary>Rounds to the nearest, ties to even.</summary>
    public static int ToInt(NFloat v) => RoundToInt(v);

    public static int Sign(NFloat v) => Math.Sign(v.value);

    /// <summary>The root, cut to the raw step; from 2^30 on it no longer fits and turns negative.</summary>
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

    /// <summary>A parabola with one step of refinement.</summary>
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

    // Half of Pi is one raw step below HalfPi, and that shows in every cosine.
    public static NFloat Cos(NFloat radian) => Sin(Pi * NFloat.Half - radian);
}

public static class EasingFunctionsNFloat
{
    public static NFloat EaseOutQuadratic(NFloat progress) =>
        NFloat.One - (progress - NFloat.One) * (progress - NFloat.One);
}
