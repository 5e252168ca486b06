/*
 * Turns a phrase's text into beats and pitches in hertz: Parse splits it into entries and chords,
 * KeyOf gives each note a semitone number, and PitchOf converts that number to a frequency.
 */
using System.Globalization;

namespace Gloamcraft.Platform;

/// <summary>Parses notes such as "0 D3, 1.5 F#3, 2 A3+D4".</summary>
internal static class Notes
{
    private const int KeyOfA4 = 69;
    /// <summary>
    /// Indexed by letter from A, so A is 9, B is 11 and C is 0.
    /// </summary>
    private static readonly int[] SemitonesFromC = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>
    /// The iterator runs lazily, so a malformed entry throws only when enumeration reaches it,
    /// after earlier notes were returned.
    /// </summary>
    public static IEnumerable<(float Beat, float Pitch)> Parse(string text)
    {
        foreach (var entry in text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var space = entry.IndexOf(' ');
            if (space < 0)
                throw new FormatException($"'{entry}' is not a beat and a note.");
            var beat = float.Parse(entry.AsSpan(0, space), CultureInfo.InvariantCulture);
            foreach (var note in entry[(space + 1)..].Split('+', StringSplitOptions.TrimEntries))
                yield return (beat, PitchOf(note));
        }
    }

    /// <summary>Returns the pitch of a note in hertz. A4 has 440 Hz.</summary>
    public static float PitchOf(string note) => PitchOf(KeyOf(note));

    public static float PitchOf(int key) => 440 * MathF.Pow(2, (key - KeyOfA4) / 12f);

    /// <summary>Returns the number of a note in semitones. A4 is 69.</summary>
    public static int KeyOf(string note)
    {
        if (note.Length < 2 || char.ToUpperInvariant(note[0]) is < 'A' or > 'G' || !char.IsAsciiDigit(note[^1]))
            throw new FormatException($"'{note}' is not a note.");
        var semitone = SemitonesFromC[char.ToUpperInvariant(note[0]) - 'A'];
        foreach (var sign in note.AsSpan(1, note.Length - 2))
            semitone += sign switch { '#' => 1, 'b' => -1, _ => throw new FormatException($"'{note}' is not a note.") };
        // For F#3 the semitone is 5 + 1 = 6, so the key is 69 + 6 - 9 - 12 = 54, about 185 Hz.
        return KeyOfA4 + semitone - 9 + (note[^1] - '4') * 12;
    }
}
