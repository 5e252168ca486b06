namespace Gloamcraft.Framework;

/// <summary>Maps the characters of a text to lines of its label and to positions in these lines.</summary>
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

    /// <summary>
    /// Reads how the label has broken the text into lines, beginning at the given index. A line break may have replaced spaces.
    /// </summary>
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

    /// <summary>Returns the line that contains the character, or that would contain it.</summary>
    public int LineOf(int index) => Math.Max(lines.FindLastIndex(line => line.Start <= index), 0);

    public float PlaceOf(int index, int line) => lines[line].PlaceOf(Math.Clamp(index, lines[line].Start, lines[line].End));

    /// <summary>
    /// Returns the nearest index at which the caret can be placed. It lies after combining marks, which have no width.
    /// </summary>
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

    /// <summary>Returns the selected part of a line, or null when nothing in the line is selected.</summary>
    public (float From, float To)? Selected(int line, int start, int end)
    {
        if (start >= lines[line].End || end <= lines[line].Start)
            return null;
        var a = PlaceOf(start, line);
        var b = PlaceOf(end, line);
        return (MathF.Min(a, b), MathF.Max(a, b));
    }
}
