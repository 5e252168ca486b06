using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// A length in scaled pixels, which are pixels of the screen for which the GUI was designed. It can have a physical minimum.
/// Conversions from and to plain numbers use actual pixels.
/// </summary>
public struct Dimension(float nominalInSp, float minimumInMm = 0f) : IParsable<Dimension>
{
    public const float InchToMillimeter = 25.4f;
    public const int StandardMonitorDpi = 133;

    public float NominalInSp = nominalInSp;

    /// <summary>In millimetres. 0 means that there is no minimum.</summary>
    public float MinimumInMm = minimumInMm;

    private static float screenDpi = StandardMonitorDpi;
    private static float screenHeightInMillimeters;
    private static float screenWidthInMillimeters;
    private static float screenDiagonalInMillimeters;

    /// <summary>The number of actual pixels per scaled pixel.</summary>
    public static float ScaledPixelScale { get; private set; } = 1f;
    public static float MillimeterPixelScale { get; private set; } = StandardMonitorDpi / InchToMillimeter;
    public static float ScreenDpi => screenDpi;

    /// <summary>In actual pixels. Setting it removes the minimum.</summary>
    public float ActualValue
    {
        readonly get
        {
            var value = NominalInSp * ScaledPixelScale;
            if (MinimumInMm == 0f)
                return value;
            var minimum = MinimumInMm * MillimeterPixelScale;
            return value >= 0f ? MathF.Max(value, minimum) : MathF.Min(value, minimum);
        }
        set
        {
            NominalInSp = value / ScaledPixelScale;
            MinimumInMm = 0f;
        }
    }

    public static float ScreenHeightInMillimeters =>
        screenHeightInMillimeters > 0f
            ? screenHeightInMillimeters
            : screenHeightInMillimeters = ScaledPixelsToMillimeters(Screen.Height);

    public static float ScreenWidthInMillimeters =>
        screenWidthInMillimeters > 0f
            ? screenWidthInMillimeters
            : screenWidthInMillimeters = ScaledPixelsToMillimeters(Screen.Width);

    public static float ScreenDiagonalInMillimeters =>
        screenDiagonalInMillimeters > 0f
            ? screenDiagonalInMillimeters
            : screenDiagonalInMillimeters = new Vector2(ScreenWidthInMillimeters, ScreenHeightInMillimeters).Length;

    public static string GetScreenProperties => string.Format(
        CultureInfo.InvariantCulture, "Width: {0}, Height: {1},  DPI: {2}", Screen.Width, Screen.Height, screenDpi);

    public static implicit operator Dimension(float actualPixels) => new() { ActualValue = actualPixels };

    public static implicit operator float(Dimension dimension) => dimension.ActualValue;

    /// <summary>Called by the display monitor when the height or density of the screen has changed.</summary>
    public static void RecalculateScalingData()
    {
        ScaledPixelScale = DisplayChangeMonitor.ScreenHeight / (float)GuiSettings.Instance.MadeForHeight;
        screenDpi = Screen.Dpi;
        if (MathUtil.Approximately(screenDpi, 0f))
            screenDpi = StandardMonitorDpi;
        MillimeterPixelScale = screenDpi / InchToMillimeter;
        screenHeightInMillimeters = screenWidthInMillimeters = screenDiagonalInMillimeters = 0f;
    }

    public static float ScaledPixelsToMillimeters(float scaledPixels) => scaledPixels / screenDpi * InchToMillimeter;

    public static float MillimetersToScaledPixels(float millimeters) => screenDpi * millimeters / InchToMillimeter;

    public static float ScaledPixelsToReal(float scaledPixels) => ScaledPixelScale * scaledPixels;

    public static float RealPixelsToScaled(float absolutePixels) => absolutePixels / ScaledPixelScale;

    /// <summary>
    /// Sets the value in actual pixels, but only if it differs from the current one. So layouts don't replace nominal lengths and
    /// minimums by rounded values.
    /// </summary>
    public static void Assign(ref Dimension dimension, float newValue)
    {
        if (!MathUtil.Approximately(dimension.ActualValue, newValue))
            dimension.ActualValue = newValue;
    }

    public override readonly string ToString() => string.Format(
        CultureInfo.InvariantCulture, "[Dimension: Actual={0}px, Nominal={1}sp, Minumum={2}mm]", ActualValue,
        NominalInSp, MinimumInMm);

    public static Dimension Parse(string s, IFormatProvider? provider = null) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"'{s}' is no dimension");

    /// <summary>Parses "40", or "40 2.5mm" for a length with a minimum.</summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out Dimension result)
    {
        result = default;
        var text = s.AsSpan().Trim();
        var blank = text.IndexOf(' ');
        if (blank < 0)
            return ValueText.TryNumber(text, out result.NominalInSp);
        return text.EndsWith("mm", StringComparison.OrdinalIgnoreCase)
            && ValueText.TryNumber(text[..blank], out result.NominalInSp)
            && ValueText.TryNumber(text[blank..^2], out result.MinimumInMm);
    }
}
