/*
 * Splits a score into rows of equal length and draws one of them on a canvas that belongs to the
 * caller. The constructor fixes the pitch range, the drums and the bars in a row; Draw then paints
 * the grid first and the notes over it. From top to bottom the area holds a head for bar numbers
 * and chords, the pitched notes and a strip for each drum. The paint is shared: Write and DrawNote
 * use the colour that their caller left in it.
 */
using System.Linq;
using Gloamcraft.Platform;
using SkiaSharp;

namespace Gloamcraft.Game;

/// <summary>
/// Draws a score as a piano roll. Time runs to the right and pitch upwards. Each part has its own colour, and drums are at
/// the bottom.
/// </summary>
internal sealed class ScoreRoll(SKCanvas canvas, Score score, SKRect area) : IDisposable
{
    /// <summary>A whole tune in a single row would be too narrow to read.</summary>
    public const int Rows = 2;

    private const float Head = 20;
    private const float DrumHeight = 7;
    private const int NamesInRow = 12;

    /// <summary>
    /// Leaves one spare key below and above the notes. Min and Max throw on an empty sequence, so
    /// the score needs at least one pitched part.
    /// </summary>
    private readonly int lowest = Keys(score).Min() - 1;
    private readonly int highest = Keys(score).Max() + 1;
    private readonly List<TunePart> drums =
        [.. score.Parts.Where(entry => ScoreFigures.IsDrum(entry.Notes)).Select(entry => entry.Part)];
    /// <summary>
    /// Rounds up: 9 bars in 2 rows give 5 bars a row, and the last row stays partly empty.
    /// </summary>
    private readonly int bars = (score.Bars + Rows - 1) / Rows;
    private readonly SKFont font = new(BuiltInFonts.Find(Font.DefaultFamily, FontStyle.Normal), 14);
    private readonly SKPaint paint = new() { IsAntialias = true };

    private float BeatWidth => area.Width / (bars * score.Beats);

    private float KeyHeight => (DrumTop - area.Top - Head) / (highest - lowest + 1);

    private float DrumTop => area.Bottom - drums.Count * DrumHeight;

    public void Draw(int row)
    {
        var first = row * bars * score.Beats;
        DrawKeys();
        DrawBars(first);
        for (var i = 0; i < score.Parts.Count; i++)
        {
            var (part, notes) = score.Parts[i];
            paint.Color = SKColor.FromHsv(i * 137 % 360, 85, 75);
            var (line, column) = Math.DivRem(i, NamesInRow);
            Write(part.name, area.Left + 4 + column * area.Width / NamesInRow, DrumTop - 4 - line * 14);
            // A note is drawn in the row where it starts, even if it lasts into the next.
            foreach (var note in notes.Where(note => note.Beat >= first && note.Beat < first + bars * score.Beats))
                DrawNote(note, (note.Beat - first) * BeatWidth, drums.IndexOf(part));
        }
    }

    public void Dispose()
    {
        font.Dispose();
        paint.Dispose();
    }

    /// <param name="drum">The index of the drum, or -1 for a note with a pitch.</param>
    private void DrawNote(TuneNote note, float x, int drum)
    {
        // Alpha is replaced and not multiplied, so levels do not add up from note to note: level 0
        // gives 190, and level 6 is capped at 255.
        paint.Color = paint.Color.WithAlpha((byte)Math.Clamp(190 + note.Level * 12, 60, 255));
        if (drum < 0)
            canvas.DrawRect(area.Left + x, Y(note.Key), note.Length * BeatWidth - 1, KeyHeight - 1, paint);
        else
            canvas.DrawRect(area.Left + x, DrumTop + drum * DrumHeight, 3, DrumHeight - 1, paint);
    }

    /// <summary>Draws a line below each C.</summary>
    private void DrawKeys()
    {
        paint.Color = SKColors.LightGray;
        // Rounds up to a multiple of 12: from 47 or 48 the first line is at 48, which is labelled
        // C3.
        for (var key = lowest + 11 - (lowest + 11) % 12; key <= highest; key += 12)
        {
            canvas.DrawLine(area.Left, Y(key) + KeyHeight, area.Right, Y(key) + KeyHeight, paint);
            Write($"C{key / 12 - 1}", area.Left + 2, Y(key) + KeyHeight - 2);
        }
    }

    private void DrawBars(int first)
    {
        for (var beat = first; beat < Math.Min(first + bars * score.Beats, score.Bars * score.Beats); beat += score.Beats)
        {
            var x = area.Left + (beat - first) * BeatWidth;
            paint.Color = SKColors.LightGray;
            canvas.DrawLine(x, area.Top, x, area.Bottom, paint);
            paint.Color = SKColors.Black;
            Write($"{beat / score.Beats + 1} {score.ChordAt(beat).Name}", x + 3, area.Top + 12);
        }
    }

    /// <summary>
    /// Gives the upper edge of a key. The lower edge of the lowest key falls on DrumTop.
    /// </summary>
    private float Y(int key) => area.Top + Head + (highest - key) * KeyHeight;

    private void Write(string text, float x, float y) => canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);

    private static IEnumerable<int> Keys(Score score) =>
        score.Parts.Where(part => !ScoreFigures.IsDrum(part.Notes)).SelectMany(part => part.Notes).Select(note => note.Key);
}
