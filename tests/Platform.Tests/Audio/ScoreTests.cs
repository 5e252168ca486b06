/*
 * Parses tunes written as text and checks the start, length, key and level of the notes that Score
 * makes of them. ScoreOf wraps one TunePart by way of Written, which supplies three bars of
 * chords, and NameOf turns keys back into names for comparison.
 */
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class ScoreTests
{
    /// <summary>
    /// The number before a colon sets the bar, whose entries share four beats equally. A dot
    /// prolongs, a minus rests, an underscore splits an entry and an apostrophe halves the note.
    /// Plain numbers are chord tones counted upwards from C4, with 0 for the bass, F# in D/F#. A
    /// held chord tone starts again when the chord changes, as at beat 8.
    /// </summary>
    [Theory]
    [InlineData("1: A4 . - B4 | . . . .", "0+2 A4, 3+5 B4")]
    [InlineData("2: A4 B4_C5", "4+2 A4, 6+1 B4, 7+1 C5")]
    [InlineData("1,3: A4", "0+4 A4, 8+4 A4")]
    [InlineData("1-3: A4 | B4", "0+4 A4, 4+4 B4, 8+4 A4")]
    [InlineData("1: A4+C5 D5", "0+2 A4, 0+2 C5, 2+2 D5")]
    [InlineData("1: 1 2 3 4 3: 1 0", "0+1 C4, 1+1 E4, 2+1 G4, 3+1 C5, 8+2 D4, 10+2 F#4")]
    [InlineData("1: 2+3 | . | .", "0+8 E4, 8+4 F#4, 0+8 G4, 8+4 A4")]
    [InlineData("1: A4' .  B4 C5!'", "0+1 A4, 2+1 B4, 3+0.5 C5")]
    public void Notes_have_the_written_start_and_length(string notes, string expected)
    {
        var read = ScoreOf(new TunePart { notes = notes, from = "C4" }).Parts[0].Notes;
        Assert.Equal(expected, string.Join(", ", read.Select(note => $"{note.Beat}+{note.Length} {NameOf(note.Key)}")));
    }

    /// <summary>
    /// In the first case, the last A4 is cut from 4 beats to 3.4; in the second, the rest before it
    /// leaves it whole.
    /// </summary>
    [Theory]
    [InlineData("1: A4 B4 | A4 . . B4 | A4 .", "2 2 3 1 3.4")]
    [InlineData("1: A4 B4 | A4 . . - | A4 .", "2 2 3 4")]
    [InlineData("1: A4 . . B4 | A4 . . B4 | A4 . . B4", "3 1 3 1 3 0.5")]
    public void Notes_of_wind_instruments_are_shortened_for_breathing(string notes, string expected)
    {
        var score = ScoreOf(new TunePart { notes = notes, instrument = new SoundInstrument { release = 0.1f, breath = 3 } });
        var lengths = score.Parts[0].Notes.Select(note => FormattableString.Invariant($"{note.Length:0.#}"));
        Assert.Equal(expected, string.Join(' ', lengths));
    }

    [Fact]
    public void Dynamic_mark_applies_until_the_end_of_the_line_and_an_accent_to_one_note()
    {
        // The p lasts across the bar line until the next bar number, so the fourth note is back at
        // normal level.
        var levels = ScoreOf(new TunePart { notes = "1: p A4 A4! | A4 3: A4" }).Parts[0].Notes.ConvertAll(note => note.Level);
        Assert.Equal(levels[0], levels[2]);
        Assert.True(levels[0] < levels[1] && levels[1] < levels[3]);
    }

    /// <summary>
    /// Refused are three entries in a bar of four beats, the unknown note H4, and a fourth bar
    /// where the chords have three.
    /// </summary>
    [Theory]
    [InlineData("1: A4 B4 C5")]
    [InlineData("1: A4 H4")]
    [InlineData("3: A4 | B4")]
    public void Incomplete_bars_and_unknown_notes_or_bars_are_refused(string notes) =>
        Assert.Throws<FormatException>(() => ScoreOf(new TunePart { notes = notes }));

    [Fact]
    public void Tune_based_on_another_uses_its_bars_in_the_given_order()
    {
        var flute = new TunePart { name = "Flute", notes = "1: A4 | B4 | C5" };
        var first = Written(flute, new TunePart { name = "Drum", notes = "1: x" });
        var high = new TunePart { name = "High", like = "Flute", octave = 1, bars = "2" };
        // Bar 3 comes first, so its C5 and its chord move to beat 0. High counts bars in this new
        // order: bar 2 is now the A4, raised by an octave.
        var score = new Score(new Tune { over = first, bars = "3,1-2", without = { "Drum" }, parts = { high } });
        Assert.Equal(["Flute", "High"], score.Parts.Select(part => part.Part.name));
        Assert.Equal(["C5", "A4", "B4"], score.Parts[0].Notes.Select(note => NameOf(note.Key)));
        Assert.Equal([0f, 4f, 8f], score.Parts[0].Notes.Select(note => note.Beat));
        Assert.Equal(["A5"], score.Parts[1].Notes.Select(note => NameOf(note.Key)));
        Assert.Equal("D/F#", score.ChordAt(0).Name);
    }

    private static Score ScoreOf(TunePart part) => new(Written(part));

    private static Tune Written(params IEnumerable<TunePart> parts) => new() { chords = "C | . | D/F#", parts = [.. parts] };

    /// <summary>
    /// Key 69 has the remainder 9, which is A, and 69 / 12 - 1 = 4, so it gives A4.
    /// </summary>
    private static string NameOf(int key) =>
        ((string[])["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"])[key % 12] + (key / 12 - 1);
}
