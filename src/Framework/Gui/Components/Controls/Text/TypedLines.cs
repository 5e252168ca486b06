namespace Gloamcraft.Framework;

/// <summary>Which characters of a typed text each line of its label shows, and where in the line they stand.</summary>
internal sealed class TypedLines
{
    private readonly List<Line> lines = [];

    private readonly record struct Line(int Start, List<float> Edges, bool IsRightToLeft)
    {
        public int End => Start + Edges.Count - 1;
        public float Width => Edges[^1];

        public float PlaceOf(int index) => IsRightToLeft ? Width - Edges[index - Start] : Edges[index - Start];
    }

    public int Count => lines.Count;

    public void Clear() => lines.Clear();

    /// <summary>The text from that place on, as it was broken into lines. A break may have taken the place of blanks.</summary>
    public void Read(string text, int start, string shown, UILabel label, int letterGap)
    {
        Clear();
        foreach (var line in shown.Split('\n'))
        {
            while (start < text.Length && line.Length > 0 && text[start] != line[0])
                start++;
            var edges = new List<float>();
            label.Font!.MeasureCharacters(line, label.FontSizeInActualPixles, label.FontStyle, letterGap, edges);
            lines.Add(new Line(start, edges, line.HasRightToLeftCharacters()));
            start = Math.Min(start + line.Length, text.Length);
            if (start < text.Length && text[start] == '\n')
                start++;
        }
    }

    public float WidthOf(int line) => lines[line].Width;

    /// <summary>The line in which the character stands, or would.</summary>
    public int LineOf(int index) => Math.Max(lines.FindLastIndex(line => line.Start <= index), 0);

    public float PlaceOf(int index, int line) => lines[line].PlaceOf(Math.Clamp(index, lines[line].Start, lines[line].End));

    /// <summary>The place between two characters that is nearest; behind marks, which take no room.</summary>
    public int IndexAt(int line, float x)
    {
        var nearest = lines[line].Start;
        for (var index = nearest; index <= lines[line].End; index++)
        {
            if (MathF.Abs(lines[line].PlaceOf(index) - x) <= MathF.Abs(lines[line].PlaceOf(nearest) - x))
                nearest = index;
        }
        return nearest;
    }

    /// <summary>From where to where a line is selected; null when nothing of it is.</summary>
    public (float From, float To)? Selected(int line, int start, int end)
    {
        if (start >= lines[line].End || end <= lines[line].Start)
            return null;
        var (a, b) = (PlaceOf(start, line), PlaceOf(end, line));
        return (MathF.Min(a, b), MathF.Max(a, b));
    }
}
