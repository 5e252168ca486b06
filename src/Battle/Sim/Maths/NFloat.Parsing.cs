using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Gloamcraft.Battle;

/// <summary>Records contain ordinary decimal numbers. They are parsed as floats and then converted to fixed point.</summary>
public partial struct NFloat : IParsable<NFloat>
{
    public static NFloat Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"'{s}' is not a number.");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out NFloat result)
    {
        var valid = float.TryParse(s, NumberStyles.Float, provider ?? CultureInfo.InvariantCulture, out var number)
            && float.IsFinite(number);
        result = valid ? number : Zero;
        return valid;
    }
}
