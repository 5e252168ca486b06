namespace Gloamcraft.Framework;

/// <summary>Finds the font size at which a text fills a width. The caller provides a function that measures the text.</summary>
public static class FontSizeSearch
{
    public static int FindAppropriateFontSizeForWidth(
        Func<string, int, float> measure, float maxWidth, string text, float maxPercentageDelta, int minimumFontSize,
        int maximumFontSize)
    {
        var low = Math.Min(minimumFontSize, maximumFontSize);
        var high = maximumFontSize + 1;
        var size = (low + maximumFontSize) / 2;
        var width = measure(text, size);
        while (low != maximumFontSize && !(width <= maxWidth && maxWidth - width <= maxWidth * maxPercentageDelta))
        {
            // The two sizes are neighbours, and the smaller one fits.
            if (high <= low + 1)
                return low;
            size = (low + high) / 2;
            width = measure(text, size);
            if (width < maxWidth)
                low = size;
            else
                high = size;
        }
        return size;
    }

    /// <summary>Returns a size at which all texts fit.</summary>
    public static int FindFontSizeForStrings(
        Func<string, int, float> measure, float maxWidth, IReadOnlyList<string>? texts, float maxPercentageDelta,
        int minimumFontSize, int maximumFontSize)
    {
        if (texts is not { Count: > 0 })
        {
            NLog.FatalError("No strings passed to the method");
            return 0;
        }
        var smallest = int.MaxValue;
        foreach (var text in texts)
        {
            smallest = Math.Min(smallest, FindAppropriateFontSizeForWidth(
                measure, maxWidth, text, maxPercentageDelta, minimumFontSize, maximumFontSize));
        }
        return smallest;
    }
}
