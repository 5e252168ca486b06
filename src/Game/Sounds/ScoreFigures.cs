/*
 * Turns a score into lines of text by which it can be judged. The public Describe is an iterator,
 * so its work runs while the caller enumerates: it yields a line about the whole score, then one
 * for each part that is in the given list. IsDrum separates parts without a melody, which get no
 * melodic figures. Positions and lengths are in beats, counted from zero.
 */
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Statistics about a score: whether a part can be sung, and whether parts are dissonant.</summary>
internal static class ScoreFigures
{
    /// <summary>Returns one line for the whole score and one for each of its own parts.</summary>
    public static IEnumerable<string> Describe(List<TunePart> own, Score score)
    {
        var pitched = score.Parts.Where(part => !IsDrum(part.Notes)).ToList();
        var notes = score.Parts.Sum(part => part.Notes.Count);
        // Pitched notes of the whole score are pooled, so a clash between two parts counts like
        // one within a part.
        var together = pitched.SelectMany(part => part.Notes).ToList();
        var seconds = TimeWithInterval(together, [1, 2], score.Bars * score.Beats);
        var minorSeconds = TimeWithInterval(together, [1], score.Bars * score.Beats);
        yield return FormattableString.Invariant(
            $"{score.Bars} bars, {notes / (float)score.Bars:0} notes a bar, seconds sounding together {seconds:0%} of the time, ")
            + FormattableString.Invariant($"minor ones {minorSeconds:0%}");
        var balance = new Balance(score);
        foreach (var (part, line) in score.Parts.Where(entry => own.Contains(entry.Part)))
        {
            var figures = FormattableString.Invariant($"{part.name,-20}{balance.Of(part),5:0.0} LU, {line.Count,4} notes");
            yield return IsDrum(line) ? figures : $"{figures}, {Describe(line, score)}";
        }
    }

    /// <summary>
    /// An empty list also counts as a drum, because All is true without reading notes[0]. The
    /// private Describe therefore gets at least two different keys, and its Max and Min cannot
    /// fail.
    /// </summary>
    public static bool IsDrum(List<TuneNote> notes) => notes.All(note => note.Key == notes[0].Key);

    private static string Describe(List<TuneNote> notes, Score score)
    {
        // A strong note is tested against the chord at its start, a held one at the chord changes
        // it spans, so one note can count several times. With four beats in a bar, a note of 1
        // beat is strong just at the start of a bar, but one of 1.5 beats anywhere, as 1.5 > 4 /
        // 3.
        var strong = notes.Where(note => IsStrong(note, score)).Select(note => (note.Beat, note.Key)).ToList();
        var held = notes.SelectMany(note => score.ChordChanges(note.Beat, note.End).Select(beat => (Beat: beat, note.Key)));
        var heard = strong.Concat(held).ToList();
        var foreign = heard.Where(note => !score.ChordAt(note.Beat).Contains(note.Key)).ToList();
        var leaps = notes.Zip(notes.Skip(1), (a, b) => Math.Abs(a.Key - b.Key)).Where(leap => leap > 0).ToList();
        // Bar and beat are counted from 1: with four beats in a bar, beat 9.5 becomes 3:2.5.
        var places = string.Join(' ', foreign.Select(note =>
            FormattableString.Invariant($"{(int)(note.Beat / score.Beats) + 1}:{note.Beat % score.Beats + 1:0.#}")));
        return FormattableString.Invariant(
            $"{notes.Max(note => note.Key) - notes.Min(note => note.Key),2} semitones wide, ")
            + FormattableString.Invariant($"steps {Share(leaps, 1, 2):0%}, thirds {Share(leaps, 3, 4):0%}, ")
            + FormattableString.Invariant($"larger {Share(leaps, 5, 99):0%}, ")
            + FormattableString.Invariant($"longest breath {LongestBreath(notes) * 60 / score.Tempo:0.0} s, ")
            + $"outside the chord {foreign.Count} of {heard.Count} strong or held ones {places}";
    }

    /// <summary>True for long notes, and for notes on the first beat or in the middle of a bar.</summary>
    private static bool IsStrong(TuneNote note, Score score) =>
        note.Length >= 1 && (note.Beat % score.Beats < 0.01f || note.Length > score.Beats / 3f);

    /// <summary>
    /// Without leaps the divisor is 1, so the share is 0 and not NaN.
    /// </summary>
    private static float Share(List<int> leaps, int from, int to) =>
        leaps.Count(leap => leap >= from && leap <= to) / (float)Math.Max(leaps.Count, 1);

    /// <summary>Returns the longest time in beats without a rest.</summary>
    private static float LongestBreath(List<TuneNote> notes)
    {
        var longest = 0f;
        var start = 0f;
        var end = 0f;
        foreach (var note in notes.OrderBy(note => note.Beat))
        {
            if (note.Beat > end + 0.01f)
                start = note.Beat;
            // An earlier long note can outlast a later one, so the end must not move back.
            end = MathF.Max(end, note.End);
            longest = MathF.Max(longest, end - start);
        }

        return longest;
    }

    /// <summary>The share of time in which two notes sound together that are one of these numbers of semitones apart.</summary>
    private static float TimeWithInterval(List<TuneNote> notes, int[] semitones, int beats)
    {
        const int MomentsPerBeat = 4;
        var clashing = Enumerable.Range(0, beats * MomentsPerBeat).Count(moment =>
        {
            var at = (moment + 0.5f) / MomentsPerBeat;
            var keys = notes.Where(note => note.Beat <= at && note.End > at).Select(note => note.Key).ToHashSet();
            // Looking upwards is enough, because each pair is met from its lower key: 60 finds 61.
            return keys.Any(key => semitones.Any(interval => keys.Contains(key + interval)));
        });
        return clashing / (float)(beats * MomentsPerBeat);
    }
}
