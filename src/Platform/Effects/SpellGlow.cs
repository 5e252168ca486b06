namespace Gloamcraft.Platform;

/// <summary>
/// The strongest lights of flames and spells, for objects that are lit by the processor. The values are those of the shaders: w
/// of a position is 1 / range, and the alpha of a colour is half the length of the light along the x axis.
/// </summary>
public static class SpellGlow
{
    private static readonly Vector4[] Places = new Vector4[8], Colors = new Vector4[8];

    /// <summary>0 on slow devices, where these lights are disabled.</summary>
    internal static int Count { get; private set; }

    public static void Publish(ReadOnlySpan<Vector4> places, ReadOnlySpan<Vector4> colors, int count)
    {
        Count = Math.Min(count, Places.Length);
        places[..Count].CopyTo(Places);
        colors[..Count].CopyTo(Colors);
    }

    internal static Color At(Vector3 place)
    {
        var glow = Vector4.Zero;
        for (var i = 0; i < Count; i++)
        {
            var light = Places[i];
            var color = Colors[i];
            var to = new Vector3(light.x, light.y, light.z) - place;
            to.x -= Scalar.Clamp(to.x, -color.w, color.w);
            var near = MathF.Max(1 - to.Length * light.w, 0);
            glow += color * (near * near);
        }

        return new Color(glow.x, glow.y, glow.z, 0);
    }
}
