using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Helpers for font sizes, text tags, templates, panels and depths.</summary>
public static partial class GuiUtil
{
    /// <summary>A character that labels don't draw and that doesn't count as white space.</summary>
    private const char Nothing = '\u0001';

    /// <summary>The distance between the two brackets of a colour tag.</summary>
    private const int ColorTagEnd = 7;

    /// <summary>Returns the size if it is supported, otherwise the next smaller one, but at least the smallest one.</summary>
    public static int RoundDownToClosestAllowedFontSize(int relativeFontSize)
    {
        var sizes = FontSettings.Instance.SupportedFontSizes;
        var result = sizes[0];
        for (var i = 1; i < sizes.Count && sizes[i] <= relativeFontSize; i++)
            result = sizes[i];
        return result;
    }

    /// <summary>Finds the next font size that is smaller in actual pixels.</summary>
    public static bool GetSmallerFontSizeInActualPixels(ref int relativeFontSize)
    {
        var settings = FontSettings.Instance;
        var pixels = settings.SizeInActualPixelsForRelativeFontSize(relativeFontSize);
        for (var i = settings.SupportedFontSizes.Count - 1; i >= 0; i--)
        {
            if (settings.SizeInActualPixelsForRelativeFontSize(settings.SupportedFontSizes[i]) >= pixels)
                continue;
            relativeFontSize = settings.SupportedFontSizes[i];
            return true;
        }

        return false;
    }

    /// <summary>Right-to-left scripts don't support bold tags, so their text is returned unchanged.</summary>
    public static string ConvertToBold(string text) => LanguageUtil.IsRightToLeftLanguageActive ? text : "[b]" + text + "[/b]";

    public static string ColorLabelText(Color32 color, string text) =>
        "[" + ColorUtil.ColorToWebColor(color) + "]" + text + "[-]";

    /// <summary>
    /// Escapes a player's text for use in a label that interprets tags and placeholders. A label that only shows such a text can
    /// disable <see cref="UILabel.SupportEncoding"/> instead.
    /// </summary>
    public static string AsPlainText(string? text)
    {
        if (text == null || text.AsSpan().IndexOfAny("[]{") < 0)
            return text ?? "";
        var result = new StringBuilder(text.Length + 8);
        foreach (var character in text)
        {
            // When a text is measured, any six characters between two brackets count as a colour tag.
            while (IsBracket(character) && result.Length >= ColorTagEnd && IsBracket(result[^ColorTagEnd]))
                result.Append(Nothing);
            result.Append(character);
            if (IsBracket(character) || character == '{')
                result.Append(Nothing);
        }

        return result.ToString();
    }

    /// <summary>
    /// Returns the parts of the text that are inside bold tags. It also recognises the mirrored tags of right-to-left text.
    /// </summary>
    public static string GetBoldedCharacters(string text)
    {
        var result = new StringBuilder();
        var start = -1;
        for (var i = 0; i < text.Length; i++)
        {
            if (!IsBracket(text[i]))
                continue;
            if (i + 3 <= text.Length && text[i + 1] == 'b' && IsBracket(text[i + 2]))
            {
                if (start < 0)
                    start = i + 3;
                i += 2;
            }
            else if (i + 4 <= text.Length && text.AsSpan(i + 1, 3) is "/b]" or "b/[")
            {
                if (start >= 0)
                    result.Append(text, start, i - start);
                start = -1;
                i += 3;
            }
        }

        return start < 0 ? result.ToString() : result.Append(text, start, text.Length - start).ToString();
    }

    /// <summary>Returns the child components of the root in their order.</summary>
    public static List<NComponent> GetNComponentsInChildren(NComponent root, Predicate<NComponent>? filter = null)
    {
        var result = new List<NComponent>();
        for (var i = 0; i < root.NTransform.Count; i++)
        {
            if (filter == null || filter(root.NTransform[i]))
                result.Add(root.NTransform[i]);
        }
        return result;
    }

    private static bool IsBracket(char c) => c is '[' or ']';
}
