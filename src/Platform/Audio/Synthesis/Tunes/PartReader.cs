/*
 * Turns the text of a part into notes with absolute beats. Read finds each line and plays its bars
 * over every range, and the Play overloads go down from range to bar to step. A note's length is
 * unknown when it begins, so it waits in held until End learns the beat at which it stops. Read
 * adds to a list of the instance, so a reader serves for one call.
 */
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Platform;

/// <summary>Parses the notes of a part. The format is described at <see cref="TunePart.notes"/>.</summary>
internal sealed partial class PartReader(Score score, TunePart part)
{
    private const float Stressed = 3;
    private const float Light = -5;

    private static readonly Dictionary<string, float> Dynamics = new()
    {
        ["pp"] = -10,
        ["p"] = -6,
        ["mp"] = -3,
        ["mf"] = 0,
        ["f"] = 2,
        ["ff"] = 4,
    };

    private readonly List<TuneNote> notes = [];
    private readonly int from = Notes.KeyOf(part.from);
    private readonly List<(string Name, float Beat, float Level, bool IsShort)> held = [];
    private float dynamic;

    public List<TuneNote> Read()
    {
        foreach (Match line in Line.Matches(part.notes))
        {
            var bars = BarText.Split(line.Groups["bars"].Value);
            // A line "5: a | b | c" has three bars, so its single number covers bars 5 to 7.
            foreach (var range in BarText.Ranges(line.Groups["places"].Value, bars.Count))
                Play(bars, range);
        }

        return notes;
    }

    private void Play(List<string[]> bars, (int First, int Last) range)
    {
        if (range.Last > score.Bars)
            throw new FormatException($"The tune has no bar {range.Last}, in which '{part.name}' plays.");
        // Dynamics carry over from bar to bar, but not into the next range.
        dynamic = 0;
        for (var bar = range.First; bar <= range.Last; bar++)
            Play(bars[(bar - range.First) % bars.Count], bar);
        // Without this, the last notes would stay held and run into the next range.
        End(range.Last * score.Beats);
    }

    private void Play(string[] bar, int number)
    {
        var marks = bar.TakeWhile(Dynamics.ContainsKey).ToList();
        if (marks.Count > 0)
            dynamic = Dynamics[marks[^1]];
        // Dynamics take no time, so they are removed before the steps are counted.
        foreach (var (beat, length, step) in BarText.Steps(bar[marks.Count..], number, score.Beats))
        {
            var shares = step.Split('_');
            for (var i = 0; i < shares.Length; i++)
                Play(shares[i], beat + length * i / shares.Length);
        }
    }

    private void Play(string step, float beat)
    {
        if (step == BarText.Hold)
            return;
        // Held notes must be closed before new ones are added, or both would end together.
        End(beat);
        if (step == BarText.Rest)
            return;
        var names = step.TrimEnd('!', ',', '\'');
        var marks = step[names.Length..];
        // After "p", a stressed note has the level -6 + 3 = -3.
        var level = dynamic + (marks.Contains('!') ? Stressed : marks.Contains(',') ? Light : 0);
        held.AddRange(names.Split('+').Select(name => (name, beat, level, marks.Contains('\''))));
    }

    private void End(float beat)
    {
        foreach (var (name, start, level, isShort) in held)
            Add(name, start, isShort ? (start + beat) / 2 : beat, level);
        held.Clear();
    }

    /// <summary>A number that is held while the chord changes continues with the same number of the new chord.</summary>
    private void Add(string name, float start, float end, float level)
    {
        var key = KeyOf(name, start);
        // If 1 is held from beat 0 to 8, counted from key 48, and Em changes to G at beat 4, key
        // 52 sounds for four beats and then key 50. If the key stays the same, the note isn't
        // struck again.
        foreach (var change in score.ChordChanges(start, end))
        {
            var next = KeyOf(name, change);
            if (next == key)
                continue;
            notes.Add(new TuneNote(start, change - start, key, level));
            start = change;
            key = next;
        }

        notes.Add(new TuneNote(start, end - start, key, level));
    }

    private int KeyOf(string name, float beat) =>
        name == "x" ? from
        : char.IsAsciiDigit(name[0]) ? score.ChordAt(beat).Key(int.Parse(name, CultureInfo.InvariantCulture), from)
        : Notes.KeyOf(name);

    /// <summary>
    /// The lazy match stops before the next places, so the bars of one line may spread over several
    /// lines of text.
    /// </summary>
    [GeneratedRegex(@"(?<places>[\d,-]+):(?<bars>.*?)(?=[\d,-]+:|$)", RegexOptions.Singleline)]
    private static partial Regex Line { get; }
}
