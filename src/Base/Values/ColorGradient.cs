using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Gloamcraft.Base;

/// <summary>
/// An immutable sequence of colours that blend over time. Before the first key and after the last one, the colour is constant.
/// </summary>
public sealed class ColorGradient : IParsable<ColorGradient>
{
    private readonly (float Time, Color Color)[] keys;

    /// <summary>The keys are sorted by time.</summary>
    public ColorGradient(params ReadOnlySpan<(float Time, Color Color)> keys) =>
        this.keys = [.. keys.ToArray().OrderBy(key => key.Time)];

    /// <summary>Returns white when there are no keys.</summary>
    public Color Evaluate(float time)
    {
        if (keys.Length == 0)
            return Color.White;
        if (!(time > keys[0].Time))
            return keys[0].Color;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
            {
                return Color.Lerp(
                    keys[i - 1].Color, keys[i].Color, (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time));
            }
        }

        return keys[^1].Color;
    }

    public static ColorGradient Parse(string s, IFormatProvider? provider = null) => ValueText.Parse<ColorGradient>(s);

    /// <summary>
    /// Parses a text such as "0 #ffd27a, 0.4 #ff7a2a, 1 #3c2a5800", which contains the time and colour of each key.
    /// </summary>
    public static bool TryParse(string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out ColorGradient result)
    {
        result = null;
        if (s == null)
            return false;
        var parts = s.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var keys = new (float Time, Color Color)[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (parts[i].Split(' ', 2, StringSplitOptions.TrimEntries) is not [var time, var color]
                || !ValueText.TryNumber(time, out keys[i].Time) || !Color.TryParse(color, provider, out keys[i].Color))
            {
                return false;
            }
        }

        result = new ColorGradient(keys);
        return true;
    }
}
