using System.Globalization;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Parses text that is divided into bars, such as "E4 . B4 A4 | G4 . . -". All steps of a bar have the same length.
/// </summary>
internal static class BarText
{
    public const string Hold = ".";
    public const string Rest = "-";

    /// <summary>
    /// Two times count as the same if their difference in beats is smaller. A third of a beat has no exact value.
    /// </summary>
    public const float Tolerance = 0.001f;

    public static List<string[]> Split(string text) =>
        [.. text.Trim().TrimEnd('|').Split('|').Select(bar => bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))];

    /// <summary>Returns the steps with the beats at which they begin and their length in beats.</summary>
    public static IEnumerable<(float Beat, float Length, string Step)> Steps(string[] steps, int bar, int beats)
    {
        // Otherwise a missing step would only make the others of the bar longer.
        if (steps.Length == 0 || (steps.Length % beats != 0 && beats % steps.Length != 0))
            throw new FormatException($"Bar {bar} has {steps.Length} steps for {beats} beats: {string.Join(' ', steps)}");
        var length = beats / (float)steps.Length;
        return steps.Select((step, i) => ((bar - 1) * beats + i * length, length, step));
    }

    /// <summary>Parses ranges of bars such as "5-12,17". A single number is the start of a range with the given count.</summary>
    public static List<(int First, int Last)> Ranges(string text, int count) =>
        [.. text.Split(',').Select(range => Range(range, count))];

    /// <summary>Parses ranges of bars. An empty text means all bars.</summary>
    public static List<(int First, int Last)> RangesOrAll(string text, int all) => text == "" ? [(1, all)] : Ranges(text, 1);

    private static (int First, int Last) Range(string text, int count)
    {
        var ends = text.Split('-').Select(end => int.Parse(end, CultureInfo.InvariantCulture)).ToList();
        return (ends[0], ends.Count > 1 ? ends[1] : ends[0] + count - 1);
    }
}
