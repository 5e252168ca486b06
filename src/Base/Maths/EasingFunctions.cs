/*
 * Offers easing functions as delegates and keeps a registry of named ones. The constructors of
 * EasingFunction and EaseInOutFunction call AddMapping, so creating an instance also registers it,
 * while plain lambdas in the fields are not found by Get. The static fields are initialized from
 * top to bottom, which also sets the order of All.
 */
namespace Gloamcraft.Base;

/// <summary>
/// Functions that convert a progress from 0 to 1 to an eased value. Some are also registered by name for use in content files.
/// </summary>
public static class EasingFunctions
{
    public const float PI2 = 6.2831855f;
    public const float PIhalf = 1.5707964f;

    /// <summary>
    /// Must stay above the functions, because their constructors already add to it while the static
    /// fields are being initialized.
    /// </summary>
    private static readonly OrderedDictionary<string, Func<float, float>> Mapping = [];

    public static readonly Func<float, float> Linear = new EasingFunction("Linear", p => p);
    /// <summary>
    /// Returns to 0 at the end: 0.25 and 0.75 both give 0.25, and the peak is 0.5.
    /// </summary>
    public static readonly Func<float, float> LinearInOut = new EasingFunction("LinearInOut", p => p < 0.5f ? p : 1f - p);

    public static readonly EaseInOutFunction Sine = new("Sine", p => 1f - MathF.Sin((1f - p) * PIhalf));
    public static readonly EaseInOutFunction Quadratic = new("Quadratic", p => p * p);
    public static readonly EaseInOutFunction Cubic = new("Cubic", p => p * p * p);

    /// <summary>The space at the end of the name must stay, because content files use it.</summary>
    public static readonly EaseInOutFunction Quartic = new("Quartic ", p => MathF.Pow(p, 4f));

    /// <summary>
    /// Rises to 1 at the middle and falls back to 0. Get finds it by the registered name, which is
    /// spelled differently from the field.
    /// </summary>
    public static readonly EasingFunction Liner010 = new("Linear010", p => p < 0.5f ? p + p : 2f - (p + p));

    public static readonly Func<float, float> EaseInSine = p => 1f - MathF.Sin((1f - p) * PIhalf);
    public static readonly Func<float, float> EaseOutSine = p => MathF.Sin(p * PIhalf);
    /// <summary>
    /// The slope is 1 - cos(2πp), so it is 0 at both ends and 2 in the middle. This is a different
    /// curve from Sine.EaseInOut: 0.25 gives about 0.09 here and 0.15 there.
    /// </summary>
    public static readonly Func<float, float> EaseInOutSine = p => p - MathF.Sin(p * PI2) / PI2;
    public static readonly Func<float, float> EaseOutQuadratic = p => 1f - (p - 1f) * (p - 1f);
    /// <summary>
    /// A parabola that starts and ends at 0 and reaches 1 at the middle.
    /// </summary>
    public static readonly Func<float, float> BallisticCurve = p => 1f - (p + p - 1f) * (p + p - 1f);
    public static readonly Func<float, float> EaseOutCubic = p => (p - 1f) * ((p - 1f) * (p - 1f)) + 1f;
    public static readonly Func<float, float> EaseOutQuartic = p => 1f - (p - 1f) * ((p - 1f) * ((p - 1f) * (p - 1f)));
    /// <summary>
    /// The even power cancels the minus sign, so 0.5 gives 0.0625.
    /// </summary>
    public static readonly Func<float, float> EaseInQuartic = p => MathF.Pow(-p, 4f);
    public static readonly Func<float, float> EaseInElastic = p => Elastic(p, 30f, 7.5f);
    public static readonly Func<float, float> EaseOutElastic = p => 1f - Elastic(1f - p, 30f, 7.5f);
    /// <summary>
    /// Reaches 1 early and bounces towards the end; the next function is its mirror image and
    /// bounces at the start.
    /// </summary>
    public static readonly Func<float, float> BounceInFunction = Bounce;
    public static readonly Func<float, float> BounceOutFunction = p => 1f - Bounce(1f - p);

    /// <summary>Rises to 2, falls to 0 and rises to 1.</summary>
    public static readonly Func<float, float> NoNoFunction = p =>
    {
        // Progress 0.4 gives u = 1 and the peak of 2, 0.8 gives u = 2 and the result 0, and 1
        // gives u = 2.5, which wraps to 0.5 and returns 1.
        var u = p * 2.5f;
        if (u > 2f)
            u -= 2f;
        if (u > 1f)
            u = 2f - u;
        return u + u;
    };

    /// <summary>A triangle wave from 0 to 4.</summary>
    public static readonly Func<float, float> RotateNoNoFunction = p => p < 1f ? p : p < 3f ? 2f - p : p - 4f;

    /// <summary>
    /// Overshoots the target before it settles: 0.5 gives about 1.09. The next function dips below
    /// 0 first, with about -0.09 at 0.5.
    /// </summary>
    public static readonly Func<float, float> EaseOutBack = p => (p - 1f) * (p - 1f) * (p * 2.70158f - 1f) + 1f;
    public static readonly Func<float, float> EaseInBack = p => p * p * (p * 2.70158f - 1.70158f);

    /// <summary>Steep at both ends and flat in the middle.</summary>
    public static readonly Func<float, float> EaseOutIn = p =>
    {
        var p2 = p * p;
        var p3 = MathF.Pow(p, 3f);
        // A Hermite curve from 0 to 1 with a slope of 3 at both ends. It adds up to 4p³ - 6p² +
        // 3p, so 0.25 gives 0.4375, and 0.5 gives 0.5 with a slope of 0.
        return 3f * (p3 - 2f * p2 + p) + (3f * p2 - 2f * p3) + 3f * (p3 - p2);
    };

    /// <summary>
    /// Without the check for the ends, 1 would give only about 0.999.
    /// </summary>
    public static readonly Func<float, float> EaseOutExpo = p => IsEnd(p) ? p : 1f - MathF.Pow(2f, p * -10f);

    /// <summary>The registered functions in the order of their registration.</summary>
    public static IEnumerable<KeyValuePair<string, Func<float, float>>> All => Mapping;

    /// <summary>
    /// Returns null for an unknown name. Names must match exactly, including case and spaces.
    /// </summary>
    public static Func<float, float>? Get(string id) => Mapping.GetValueOrDefault(id);

    /// <summary>
    /// Throws an exception if the name is already registered, so an existing function can't be
    /// replaced.
    /// </summary>
    public static void AddMapping(string id, Func<float, float> function) => Mapping.Add(id, function);

    private static bool IsEnd(float p) => Scalar.Approximately(p, 0f) || Scalar.Approximately(p, 1f);

    private static float Elastic(float p, float frequency, float phase)
    {
        // At 0 the formula would leave about 0.004 instead of 0, so both ends are returned
        // unchanged.
        if (IsEnd(p))
            return p;
        var q = p - 1f;
        return -(MathF.Pow(2f, q * 8f) * MathF.Sin((q * frequency - phase) * 3.1415927f / 15f));
    }

    private static float Bounce(float v)
    {
        // Each case is an arc of the same parabola, shifted to its own lowest point. At 0.5, w is
        // about -0.045 and the result about 0.766; at 1 the last arc ends at about 1.
        var (w, height) = v switch
        {
            < 0.363636f => (v, 0f),
            < 0.727272f => (v - 0.545454f, 0.75f),
            < 0.90909f => (v - 0.818181f, 0.9375f),
            _ => (v - 0.9545454f, 0.984375f),
        };
        return w * (w * 7.5625f) + height;
    }
}

/// <summary>A function that registers itself by its name.</summary>
public sealed class EasingFunction
{
    private readonly Func<float, float> function;

    public EasingFunction(string id, Func<float, float> function)
    {
        this.function = function;
        EasingFunctions.AddMapping(id, function);
    }

    public static implicit operator Func<float, float>(EasingFunction easing) => easing.function;
}

/// <summary>The three variants of a function: slow at the start, slow at the end, and slow at both.</summary>
public sealed class EaseInOutFunction
{
    public readonly Func<float, float> EaseIn;
    public readonly Func<float, float> EaseOut;
    public readonly Func<float, float> EaseInOut;

    /// <summary>
    /// Derives the other variants by mirroring easeIn. With p * p, EaseInOut gives 0.5 * 0.25 =
    /// 0.125 at 0.25 and 1 - 0.125 = 0.875 at 0.75, so the halves meet at 0.5 if easeIn(1) is 1.
    /// </summary>
    public EaseInOutFunction(string id, Func<float, float> easeIn)
        : this(
            id, easeIn, t => 1f - easeIn(1f - t),
            t => t < 0.5f ? easeIn(t + t) * 0.5f : easeIn(2f - (t + t)) * -0.5f + 1f)
    {
    }

    public EaseInOutFunction(string id, Func<float, float> easeIn, Func<float, float> easeOut, Func<float, float> easeInOut)
    {
        EaseIn = easeIn;
        EaseOut = easeOut;
        EaseInOut = easeInOut;
        // The suffix follows the id directly, as in "SineEaseIn", and the id alone isn't
        // registered.
        EasingFunctions.AddMapping(id + "EaseIn", easeIn);
        EasingFunctions.AddMapping(id + "EaseOut", easeOut);
        EasingFunctions.AddMapping(id + "EaseInOut", easeInOut);
    }
}
