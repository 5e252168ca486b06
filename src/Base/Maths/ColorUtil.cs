namespace Gloamcraft.Base;

public static class ColorUtil
{
    /// <summary>Prevents divisions by zero in conversions from and to hue.</summary>
    public const float Epsilon = 1e-10f;

    public static bool EqualsMemorySafe(this Color colorA, Color colorB) =>
        colorA.a == colorB.a && colorA.r == colorB.r && colorA.g == colorB.g && colorA.b == colorB.b;

    public static Color GetWithAlpha(this Color color, float alpha) => new(color.r, color.g, color.b, alpha);

    /// <summary>Converts 0xAARRGGBB without a gamma correction.</summary>
    public static Color ConvertSRGBColor(int color) => new(
        ((color >> 16) & 255) / 255f, ((color >> 8) & 255) / 255f, (color & 255) / 255f, ((uint)color >> 24) / 255f);

    public static Color CreateFromRGB256(float red, float green, float blue, float alpha = 255f) =>
        new(red / 255f, green / 255f, blue / 255f, alpha / 255f);

    /// <summary>Returns six digits without "#" and without the alpha.</summary>
    public static string ColorToWebColor(Color32 color) => $"{color.r:X2}{color.g:X2}{color.b:X2}";

    /// <summary>Returns red, green and blue as one integer in x, and the alpha in y.</summary>
    public static Vector2 PackColorToVector2(Color32 color) => new(color.r * 65536 + color.g * 256 + color.b, color.a);

    public static Vector2 PackToVector2(this Color32 color) => PackColorToVector2(color);

    /// <summary>Converts the value of the integer and not its bits, so large values lose their lowest bits.</summary>
    public static float PackColorToRGBA(Color32 color) => color.r << 24 | color.g << 16 | color.b << 8 | color.a;

    /// <summary>Converts 0xRRGGBBAA.</summary>
    public static Color32 UnpackColorFromRGBA(int packedColor) =>
        new((byte)(packedColor >> 24), (byte)(packedColor >> 16), (byte)(packedColor >> 8), (byte)packedColor);

    /// <summary>Returns the hue as a fraction of a full turn, the chroma and the value.</summary>
    public static Color RGBtoHCV(Color RGB)
    {
        var p = RGB.g < RGB.b ? new Vector4(RGB.b, RGB.g, -1f, 0.6666667f) : new Vector4(RGB.g, RGB.b, 0f, -0.33333334f);
        var q = RGB.r < p.x ? new Vector4(p.x, p.y, p.w, RGB.r) : new Vector4(RGB.r, p.y, p.z, p.x);
        var chroma = q.x - MathF.Min(q.w, q.y);
        var hue = MathF.Abs(q.z + (q.w - q.y) / (6f * chroma + Epsilon));
        return new Color(hue, chroma, q.x);
    }

    /// <summary>Returns the hue, saturation and lightness. The alpha stays the same.</summary>
    public static Color RGBtoHSL(Color RGB)
    {
        var hcv = RGBtoHCV(RGB);
        var lightness = hcv.b + hcv.g * -0.5f;
        var saturation = hcv.g / (1f - MathF.Abs(lightness * 2f - 1f) + Epsilon);
        return new Color(hcv.r, saturation, lightness, RGB.a);
    }
}

public static class CustomColors
{
    public static readonly Color Aqua = new(0f, 1f, 1f);
    public static readonly Color LightAqua = new(0.4f, 1f, 1f);
    public static readonly Color DarkAqua = new(0f, 0.5f, 1f);
    public static readonly Color LightRed = new(1f, 0.2f, 0.2f);
}
