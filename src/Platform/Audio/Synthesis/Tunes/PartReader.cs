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
    private float dynamic;
    private int held;

    public List<TuneNote> Read()
    {
        foreach (Match line in Line.Matches(part.notes))
        {
            var bars = BarText.Split(line.Groups["bars"].Value);
            foreach (var range in BarText.Ranges(line.Groups["places"].Value, bars.Count))
                Play(bars, range);
        }

        return notes;
    }

    private void Play(List<string[]> bars, (int First, int Last) range)
    {
        if (range.Last > score.Bars)
            throw new FormatException($"The tune has no bar {range.Last}, in which '{part.name}' plays.");
        dynamic = 0;
        for (var bar = range.First; bar <= range.Last; bar++)
            Play(bars[(bar - range.First) % bars.Count], bar);
        End(range.Last * score.Beats);
    }

    private void Play(string[] bar, int number)
    {
        var marks = bar.TakeWhile(Dynamics.ContainsKey).ToList();
        if (marks.Count > 0)
            dynamic = Dynamics[marks[^1]];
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
        End(beat);
        if (step == BarText.Rest)
            return;
        var level = dynamic + step[^1] switch { '!' => Stressed, ',' => Light, _ => 0 };
        foreach (var name in step.TrimEnd('!', ',').Split('+'))
        {
            notes.Add(new TuneNote(beat, 0, KeyOf(name, beat), level));
            held++;
        }
    }

    private void End(float beat)
    {
        for (; held > 0; held--)
            notes[^held] = notes[^held] with { Length = beat - notes[^held].Beat };
    }

    private int KeyOf(string name, float beat) =>
        name == "x" ? from
        : char.IsAsciiDigit(name[0]) ? score.ChordAt(beat).Key(int.Parse(name, CultureInfo.InvariantCulture), from)
        : Notes.KeyOf(name);

    [GeneratedRegex(@"(?<places>[\d,-]+):(?<bars>.*?)(?=[\d,-]+:|$)", RegexOptions.Singleline)]
    private static partial Regex Line { get; }
}
