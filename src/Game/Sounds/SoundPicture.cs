/*
 * Paints one bitmap in the constructor, which Save later encodes as PNG. From top to bottom come
 * the rows of ScoreRoll, which are left out without a score, the loudness curves and the spectrum.
 * The height of the bitmap and the positions of the sections are added up from the same constants,
 * so a new section must enter both. Save works until Dispose releases the bitmap.
 */
using System.Linq;
using Gloamcraft.Platform;
using SkiaSharp;

namespace Gloamcraft.Game;

/// <summary>A picture of a sound with its notes, if there are any, its loudness over time and its frequencies.</summary>
internal sealed class SoundPicture : IDisposable
{
    private const int Width = 1600;
    private const int RollHeight = 420;
    private const int CourseHeight = 180;
    private const int SpectrumHeight = 260;

    private readonly SKBitmap bitmap;
    private readonly SKCanvas canvas;

    public SoundPicture(SoundData sound, Score? score, Spectrum spectrum)
    {
        var rolls = score == null ? 0 : ScoreRoll.Rows;
        // With a score the height is 2 * 420 + 180 + 260 = 1280, without one it is 440.
        bitmap = new SKBitmap(Width, rolls * RollHeight + CourseHeight + SpectrumHeight);
        canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.White);
        for (var row = 0; row < rolls; row++)
        {
            using var roll = new ScoreRoll(canvas, score!, SKRect.Create(0, row * RollHeight, Width, RollHeight - 6));
            roll.Draw(row);
        }

        DrawCourse(sound, SKRect.Create(0, rolls * RollHeight, Width, CourseHeight));
        DrawSpectrum(spectrum, rolls * RollHeight + CourseHeight);
    }

    public void Save(string path)
    {
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        using var file = System.IO.File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        canvas.Dispose();
        bitmap.Dispose();
    }

    /// <summary>The horizontal lines mark steps of 5 LUFS, from -35 to -10.</summary>
    private void DrawCourse(SoundData sound, SKRect area)
    {
        const float Top = -10, Bottom = -35;
        // Maps -10 to the upper edge and -35 to the lower: -22.5 gives 12.5 / 25, half the height.
        // Values beyond are held at the edges.
        float Y(double lufs) => area.Top + (Top - (float)Math.Clamp(lufs, Bottom, Top)) / (Top - Bottom) * area.Height;
        using var font = new SKFont(BuiltInFonts.Find(Font.DefaultFamily, FontStyle.Normal), 14);
        using var paint = new SKPaint { Color = SKColors.LightGray, StrokeWidth = 1, IsAntialias = true };
        for (var lufs = Bottom + 5; lufs < Top; lufs += 5)
        {
            canvas.DrawLine(area.Left, Y(lufs), area.Right, Y(lufs), paint);
            canvas.DrawText(FormattableString.Invariant($"{lufs:0} LUFS"), 4, Y(lufs) - 3, SKTextAlign.Left, font, paint);
        }

        foreach (var (seconds, color) in new[] { (0.4f, SKColors.DarkGray), (3f, SKColors.Crimson) })
        {
            paint.Color = color;
            var course = Loudness.Over(sound.Samples, sound.SampleRate, seconds);
            // The pixels that one value covers: 3 seconds of a sound of 60 seconds take 80. Points
            // sit in the middle of their span, and a single value draws no line.
            var step = area.Width * seconds / sound.Seconds;
            for (var i = 1; i < course.Count; i++)
                canvas.DrawLine((i - 0.5f) * step, Y(course[i - 1]), (i + 0.5f) * step, Y(course[i]), paint);
        }
    }

    /// <summary>Covers 50 to 11,000 Hz. All octaves have the same height.</summary>
    private void DrawSpectrum(Spectrum spectrum, int top)
    {
        var loudest = spectrum.Moments.Max(powers => powers.Max());
        for (var x = 0; x < Width; x++)
        {
            var powers = spectrum.Moments[x * spectrum.Moments.Length / Width];
            for (var y = 0; y < SpectrumHeight; y++)
            {
                // The top row is 50 * 220 = 11,000 Hz, and the middle one 50 * sqrt(220), about
                // 742 Hz.
                var frequency = 50 * MathF.Pow(220, 1 - y / (float)SpectrumHeight);
                // The addend keeps the logarithm finite for a power of zero, which gives -90
                // decibels.
                var decibels = 10 * MathF.Log10(powers[spectrum.IndexOf(frequency)] / loudest + 1e-9f);
                // The colours span 65 decibels below the loudest power: -32.5 gives 0.5, and from
                // -65 down the pixel is black.
                var bright = Math.Clamp(1 + decibels / 65, 0, 1);
                bitmap.SetPixel(x, top + y, SKColor.FromHsv(280 - 230 * bright, 80 - 50 * bright * bright, 100 * bright));
            }
        }
    }
}
