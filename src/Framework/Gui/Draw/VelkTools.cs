namespace Gloamcraft.Framework;

/// <summary>Helpers for depths, premultiplied colours, and the tags in texts.</summary>
public static class VelkTools
{
    /// <summary>Returns a depth above those of all widgets on the component and its descendants.</summary>
    public static int CalculateNextHighestDepth(NComponent component)
    {
        var widgets = component.SceneObject.GetComponentsInChildren<UIWidget>(true);
        var highest = widgets.Count > 0 ? widgets[0].depth : 0;
        foreach (var widget in widgets)
            highest = Math.Max(highest, widget.depth);
        return highest + 1;
    }

    /// <summary>Destroys an object at the end of the frame. A scene object is removed from its parent immediately.</summary>
    public static void Destroy(EngineObject? target)
    {
        if (!target.Alive())
            return;
        if (!NApplication.IsPlaying)
        {
            EngineObject.DestroyNow(target);
            return;
        }

        if (target is SceneObject sceneObject)
            sceneObject.Transform.SetParent(null);
        EngineObject.Destroy(target);
    }

    /// <summary>Multiplies the colour channels by the alpha.</summary>
    public static Color ApplyPMA(Color color) =>
        color.a == 1f ? color : new Color(color.r * color.a, color.g * color.a, color.b * color.a, color.a);

    /// <summary>Reads six characters in the form RRGGBB.</summary>
    public static Color ParseColor(string text, int offset) =>
        new(Pair(text, offset) / 255f, Pair(text, offset + 2) / 255f, Pair(text, offset + 4) / 255f);

    public static string EncodeColor(Color color) => VelkMath.DecimalToHex(VelkMath.ColorToInt(color) >> 8);

    /// <summary>Returns the length of the tag at the index, or 0 when there is none.</summary>
    public static int SkipTag(string text, int index)
    {
        var style = FontStyle.Normal;
        return ParseTag(text, index, ref style, null, false);
    }

    /// <summary>
    /// Returns the length of the tag at the bracket, or 0 when there is none. [RRGGBB] begins a colour and [-] ends it; [b] and
    /// [/b] enclose bold text. The last colour in the list is the current one, and the first one is never removed.
    /// </summary>
    public static int ParseTag(string text, int index, ref FontStyle fontStyle, List<Color>? colors, bool premultiply)
    {
        if (index + 2 >= text.Length)
            return 0;
        if (text[index + 1] == '-' && IsBracket(text[index + 2]))
        {
            if (colors?.Count > 1)
                colors.RemoveAt(colors.Count - 1);
            return 3;
        }

        if (text[index + 1] == 'b' && IsBracket(text[index + 2]))
        {
            fontStyle = fontStyle switch
            {
                FontStyle.Normal => FontStyle.Bold,
                FontStyle.Italic => FontStyle.BoldAndItalic,
                _ => fontStyle,
            };
            return 3;
        }

        if (index + 3 < text.Length && text.AsSpan(index + 1, 3) is "/b]" or "b/[")
        {
            fontStyle = fontStyle switch
            {
                FontStyle.Bold => FontStyle.Normal,
                FontStyle.BoldAndItalic => FontStyle.Italic,
                _ => fontStyle,
            };
            return 4;
        }

        return index + 7 < text.Length && IsBracket(text[index + 7]) ? ParseColorTag(text, index + 1, colors, premultiply) : 0;
    }

    public static string? StripAllTags(string? text)
    {
        for (var i = 0; i < text?.Length;)
        {
            var length = IsBracket(text[i]) ? SkipTag(text, i) : 0;
            if (length > 0)
                text = text.Remove(i, length);
            else
                i++;
        }

        return text;
    }

    private static int ParseColorTag(string text, int start, List<Color>? colors, bool premultiply)
    {
        if (colors == null)
            return 8;
        var color = ParseColor(text, start);
        if (!text.AsSpan(start, 6).Equals(EncodeColor(color), StringComparison.OrdinalIgnoreCase))
            return 0;
        color.a = colors[^1].a;
        if (premultiply && color.a != 1f)
            color *= color.a;
        colors.Add(color);
        return 8;
    }

    private static bool IsBracket(char c) => c is '[' or ']';

    private static int Pair(string text, int offset) =>
        VelkMath.HexToDecimal(text[offset]) << 4 | VelkMath.HexToDecimal(text[offset + 1]);
}
