using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Font sizes, text tags, components from templates, panels and depths.</summary>
public static partial class GuiUtil
{
    /// <summary>A character that labels neither draw nor count as a blank.</summary>
    private const char Nothing = '\u0001';

    /// <summary>How far the second bracket of a colour tag is from the first.</summary>
    private const int ColorTagEnd = 7;

    /// <summary>The size itself when it is supported, else the next smaller one; the smallest at least.</summary>
    public static int RoundDownToClosestAllowedFontSize(int relativeFontSize)
    {
        var sizes = FontSettings.Instance.SupportedFontSizes;
        var result = sizes[0];
        for (var i = 1; i < sizes.Count && sizes[i] <= relativeFontSize; i++)
            result = sizes[i];
        return result;
    }

    /// <summary>The next size that is smaller in actual pixels.</summary>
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

    /// <summary>Scripts that run from right to left have no bold tags.</summary>
    public static string ConvertToBold(string text) => LanguageUtil.IsRightToLeftLanguageActive ? text : "[b]" + text + "[/b]";

    public static string ColorLabelText(Color32 color, string text) =>
        "[" + ColorUtil.ColorToWebColor(color) + "]" + text + "[-]";

    /// <summary>
    /// A player's own words, to be put into a text that is read for tags and placeholders: these stand in it as they were
    /// written. A label that shows nothing else switches <see cref="UILabel.SupportEncoding"/> off instead.
    /// </summary>
    public static string AsPlainText(string? text)
    {
        if (text == null || text.AsSpan().IndexOfAny("[]{") < 0)
            return text ?? "";
        var result = new StringBuilder(text.Length + 8);
        foreach (var character in text)
        {
            // Any six characters between two brackets pass for a colour when a text is measured.
            while (IsBracket(character) && result.Length >= ColorTagEnd && IsBracket(result[^ColorTagEnd]))
                result.Append(Nothing);
            result.Append(character);
            if (IsBracket(character) || character == '{')
                result.Append(Nothing);
        }

        return result.ToString();
    }

    /// <summary>The parts of the text inside bold tags. Mirrored tags count too.</summary>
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

    /// <summary>The root's child components, in their order.</summary>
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
