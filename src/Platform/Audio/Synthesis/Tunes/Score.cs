/*
 * Builds the timeline of chords and notes that a tune describes, all within the constructor. Begin
 * reads the tune's own chords, while TakeOver builds the score of another tune first and copies
 * ranges of its bars. Only then are the tune's own parts read, because their numbers need the
 * chords and their checks need the bar count. Each part combines notes followed from an earlier
 * part with those of PartReader, and Breathing shortens some of them.
 */
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A parsed tune with its chords and the notes of every part.</summary>
public sealed class Score
{
    private readonly List<(float Beat, Chord Chord)> chords = [];

    public Score(Tune tune)
    {
        if (tune.over != null)
            TakeOver(new Score(tune.over), tune);
        else
            Begin(tune);
        // A part is added only when it is finished, so it can follow those before it, including
        // the ones taken over, but not itself.
        foreach (var part in tune.parts)
            Parts.Add((part, Breathing.Of(part, [.. Followed(part), .. new PartReader(this, part).Read()], this)));
    }

    /// <summary>In beats per minute.</summary>
    public float Tempo { get; private set; }

    /// <summary>The number of beats in a bar.</summary>
    public int Beats { get; private set; }

    public int Bars { get; private set; }

    public float Seconds => Bars * Beats * 60 / Tempo;

    public List<(TunePart Part, List<TuneNote> Notes)> Parts { get; } = [];

    /// <summary>
    /// The last match is the current chord only because the list is in order of beats. The
    /// tolerance lets a step in thirds that is rounded slightly too low still find the chord
    /// beginning there.
    /// </summary>
    public Chord ChordAt(float beat) => chords.FindLast(entry => entry.Beat <= beat + BarText.Tolerance).Chord;

    /// <summary>Returns the beats after the start and before the end at which a chord begins.</summary>
    public IEnumerable<float> ChordChanges(float start, float end) => chords.Select(entry => entry.Beat)
        .Where(beat => beat > start + BarText.Tolerance && beat < end - BarText.Tolerance);

    /// <summary>Reports tunes that can't be parsed.</summary>
    public static void Check(object value, Action<object, string> report)
    {
        if (value is not Tune tune)
            return;
        try
        {
            // The score is built only to see whether parsing fails. Exceptions other than
            // FormatException reach the caller.
            _ = new Score(tune);
        }
        catch (FormatException fault)
        {
            report(tune, fault.Message);
        }
    }

    private void Begin(Tune tune)
    {
        Tempo = tune.tempo;
        Beats = tune.beats;
        var bars = BarText.Split(tune.chords);
        Bars = bars.Count;
        for (var bar = 0; bar < Bars; bar++)
        {
            foreach (var (beat, _, name) in BarText.Steps(bars[bar], bar + 1, Beats))
            {
                // A hold adds no entry, so the previous chord lasts until the next one.
                if (name != BarText.Hold)
                    chords.Add((beat, Chord.Parse(name)));
            }
        }
    }

    private void TakeOver(Score other, Tune tune)
    {
        Tempo = other.Tempo;
        Beats = other.Beats;
        var silent = tune.without.ConvertAll(name => other.Find(name).Part);
        foreach (var (part, _) in other.Parts.Where(entry => !silent.Contains(entry.Part)))
            Parts.Add((part, []));
        foreach (var (first, last) in BarText.RangesOrAll(tune.bars, other.Bars))
        {
            // Bars is the length so far and thus the place for the copy, so it may grow only
            // afterwards. With four beats, "37-44,29-36" copies beats 144 to 176 to 0, then 112 to
            // 144 to 32.
            Append(other, (first - 1) * Beats, last * Beats, Bars * Beats);
            Bars += last - first + 1;
        }
    }

    /// <summary>Copies the beats from start to end of another tune to the beat <paramref name="at"/>.</summary>
    private void Append(Score other, int start, int end, int at)
    {
        // The chord at the start may have begun earlier and be held, so it is looked up and
        // entered here. The next line therefore excludes the start itself.
        chords.Add((at, other.ChordAt(start)));
        chords.AddRange(other.chords.Where(entry => entry.Beat > start && entry.Beat < end)
            .Select(entry => (entry.Beat - start + at, entry.Chord)));
        foreach (var (part, notes) in Parts)
        {
            var all = other.Parts.Find(entry => entry.Part == part).Notes;
            // Only a note's beginning decides. One held into the range is dropped, and one that
            // lasts beyond the end keeps its length.
            notes.AddRange(all.Where(note => note.Beat >= start && note.Beat < end)
                .Select(note => note with { Beat = note.Beat - start + at }));
        }
    }

    private (TunePart Part, List<TuneNote> Notes) Find(string name) =>
        Parts.Find(entry => entry.Part.name == name) is { Part: not null } found
            ? found
            : throw new FormatException($"There is no part '{name}' before this one.");

    private IEnumerable<TuneNote> Followed(TunePart part)
    {
        if (part.like == "")
            return [];
        var ranges = BarText.RangesOrAll(part.bars, Bars);
        var notes = Find(part.like).Notes;
        return notes.Where(note => ranges.Exists(range => range.First <= BarOf(note) && BarOf(note) <= range.Last))
            .Select(note => note with { Key = note.Key + part.octave * 12 });

        // Bars count from 1, so with four beats a note at beat 16 is in bar 5.
        int BarOf(TuneNote note) => (int)(note.Beat / Beats) + 1;
    }
}
