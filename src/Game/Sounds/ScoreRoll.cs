using System.Linq;
using Gloamcraft.Platform;
using SkiaSharp;

namespace Gloamcraft.Game;

/// <summary>Draws a score as a piano roll: time to the right, pitch upwards, a colour for each part, drums below.</summary>
internal sealed class ScoreRoll(SKCanvas canvas, Score score, SKRect area)
{
    /// <summary>A whole tune in one row would be too narrow to read.</summary>
    public const int Rows = 2;

    private const float Head = 20;
    private const float DrumHeight = 7;

    private readonly int lowest = Keys(score).Min() - 1;
    private readonly int highest = Keys(score).Max() + 1;
    private readonly int drums = score.Parts.Count(part => ScoreFigures.IsDrum(part.Notes));
    private readonly SKFont font = new(BuiltInFonts.Find(Font.DefaultFamily, FontStyle.Normal), 14);
    private readonly SKPaint paint = new() { IsAntialias = true };

    private float KeyHeight => (area.Height - Head - drums * DrumHeight) / (highest - lowest + 1);

    public void Draw(int row)
    {
        var bars = (score.Bars + Rows - 1) / Rows;
        var first = row * bars * score.Beats;
        var beatWidth = area.Width / (bars * score.Beats);
        DrawGrid(first, bars, beatWidth);
        var drum = 0;
        for (var i = 0; i < score.Parts.Count; i++)
        {
            var (part, notes) = score.Parts[i];
            paint.Color = SKColor.FromHsv(i * 137 % 360, 85, 75);
            Write(part.name, area.Left + 4 + i * 125, area.Bottom - drums * DrumHeight - 4);
            var isDrum = ScoreFigures.IsDrum(notes);
            foreach (var note in notes.Where(note => note.Beat >= first && note.Beat < first + bars * score.Beats))
            {
                var x = area.Left + (note.Beat - first) * beatWidth;
                var strength = (byte)Math.Clamp(190 + note.Level * 12, 60, 255);
                paint.Color = paint.Color.WithAlpha(strength);
                if (isDrum)
                    canvas.DrawRect(x, area.Bottom - (drum + 1) * DrumHeight, 3, DrumHeight - 1, paint);
                else
                    canvas.DrawRect(x, Y(note.Key), note.Length * beatWidth - 1, KeyHeight - 1, paint);
            }

            drum += isDrum ? 1 : 0;
        }
    }

    private float Y(int key) => area.Top + Head + (highest - key) * KeyHeight;

    private void DrawGrid(int first, int bars, float beatWidth)
    {
        paint.Color = SKColors.LightGray;
        for (var key = lowest + 11 - (lowest + 11) % 12; key <= highest; key += 12)
        {
            canvas.DrawLine(area.Left, Y(key) + KeyHeight, area.Right, Y(key) + KeyHeight, paint);
            Write($"C{key / 12 - 1}", area.Left + 2, Y(key) + KeyHeight - 2);
        }

        for (var bar = 0; bar < bars; bar++)
        {
            var x = area.Left + bar * score.Beats * beatWidth;
            paint.Color = SKColors.LightGray;
            canvas.DrawLine(x, area.Top, x, area.Bottom, paint);
            paint.Color = SKColors.Black;
            var beat = first + bar * score.Beats;
            if (beat < score.Bars * score.Beats)
                Write($"{beat / score.Beats + 1} {score.ChordAt(beat).Name}", x + 3, area.Top + 12);
        }
    }

    private void Write(string text, float x, float y) => canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);

    private static IEnumerable<int> Keys(Score score) =>
        score.Parts.Where(part => !ScoreFigures.IsDrum(part.Notes)).SelectMany(part => part.Notes).Select(note => note.Key);
}
