using System.Linq;

namespace Gloamcraft.Base;

/// <summary>A point of a curve, with the slopes before and after it.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0f, float OutSlope = 0f);

/// <summary>
/// A smooth, immutable curve through a list of keys. Before the first key and after the last one, the value is constant.
/// </summary>
public sealed class AnimationCurve : IParsable<AnimationCurve>
{
    private readonly CurveKey[] keys;

    /// <summary>The keys are sorted by time.</summary>
    public AnimationCurve(params ReadOnlySpan<CurveKey> keys) => this.keys = [.. keys.ToArray().OrderBy(key => key.Time)];

    public ReadOnlySpan<CurveKey> Keys => keys;

    public static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue) =>
        Through((startTime, startValue), (endTime, endValue));

    /// <summary>Creates a curve that doesn't overshoot: between two points, it stays between their values.</summary>
    public static AnimationCurve Through(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var sorted = points.ToArray().OrderBy(point => point.Time).ToArray();
        var keys = new CurveKey[sorted.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var before = i > 0 ? Slope(sorted[i - 1], sorted[i]) : Slope(sorted, 0);
            var after = i < keys.Length - 1 ? Slope(sorted[i], sorted[i + 1]) : before;
            // The harmonic mean of both slopes. At a turning point the slope is 0.
            var slope = before * after <= 0f ? 0f : 2f * before * after / (before + after);
            keys[i] = new CurveKey(sorted[i].Time, sorted[i].Value, slope, slope);
        }

        return new AnimationCurve(keys);
    }

    /// <summary>Returns 0 when there are no keys.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0f;
        if (!(time > keys[0].Time))
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;
        var next = 1;
        while (keys[next].Time <= time)
            next++;
        return Between(in keys[next - 1], in keys[next], time);
    }

    public override string ToString() => string.Join(", ",
        keys.Select(key => ValueText.Write(key.Time, key.Value, key.InSlope, key.OutSlope)));

    public static AnimationCurve Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<AnimationCurve>(s);

    /// <summary>
    /// Parses a text such as "0 0, 0.4 1.2, 1 1", which contains the time and value of each key. Either all keys also have two
    /// slopes, or none.
    /// </summary>
    public static bool TryParse(
        string? s, IFormatProvider? provider, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out AnimationCurve result)
    {
        result = null;
        if (s == null)
            return false;
        var parts = s.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var keys = new CurveKey[parts.Length];
        var withSlopes = 0;
        Span<float> n = stackalloc float[4];
        for (var i = 0; i < parts.Length; i++)
        {
            n.Clear();
            var count = ValueText.ReadNumbers(parts[i], n);
            if (count is not (2 or 4))
                return false;
            withSlopes += count == 4 ? 1 : 0;
            keys[i] = new CurveKey(n[0], n[1], n[2], n[3]);
        }

        if (withSlopes != 0 && withSlopes != keys.Length)
            return false;
        result = withSlopes > 0 ? new AnimationCurve(keys) : Through([.. keys.Select(key => (key.Time, key.Value))]);
        return true;
    }

    private static float Between(in CurveKey a, in CurveKey b, float time)
    {
        // An infinite slope means a step, so the value stays the same until the next key.
        if (float.IsInfinity(a.OutSlope) || float.IsInfinity(b.InSlope))
            return a.Value;
        var span = b.Time - a.Time;
        var t = (time - a.Time) / span;
        var t2 = t * t;
        var t3 = t * t * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value + (t3 - 2f * t2 + t) * span * a.OutSlope
            + (3f * t2 - 2f * t3) * b.Value + (t3 - t2) * span * b.InSlope;
    }

    private static float Slope((float Time, float Value)[] points, int index) =>
        index + 1 < points.Length ? Slope(points[index], points[index + 1]) : 0f;

    private static float Slope((float Time, float Value) a, (float Time, float Value) b) =>
        b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0f;
}
