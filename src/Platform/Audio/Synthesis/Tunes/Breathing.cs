using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Adds breaths to the parts of wind instruments and singers by shortening the last notes of phrases.</summary>
internal static class Breathing
{
    /// <summary>The duration of a breath in seconds. It takes at most half of a note.</summary>
    private const float BreathSeconds = 0.3f;

    public static List<TuneNote> Of(TunePart part, List<TuneNote> notes, Score score)
    {
        if (part.instrument is not { breath: > 0 } instrument)
            return notes;
        notes = [.. notes.OrderBy(note => note.Beat)];
        var secondsPerBeat = 60 / score.Tempo;
        var start = 0f;
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            if (i == 0 || note.Beat > notes[i - 1].End + BarText.Tolerance)
                start = note.Beat;
            var needs = (note.End - start) * secondsPerBeat / instrument.breath;
            if (needs < 1 || !EndsBar(note, score.Beats) || (needs < 2 && !EndsPhrase(notes, i)))
                continue;
            notes[i] = note with { Length = note.Length - MathF.Min(BreathSeconds / secondsPerBeat, note.Length / 2) };
        }

        return notes;
    }

    private static bool EndsBar(TuneNote note, int beats) => (note.End + BarText.Tolerance) % beats < 2 * BarText.Tolerance;

    /// <summary>The last note of a phrase isn't shorter than the first one of the next.</summary>
    private static bool EndsPhrase(List<TuneNote> notes, int index) =>
        index + 1 == notes.Count || notes[index].Length >= notes[index + 1].Length - BarText.Tolerance;
}
