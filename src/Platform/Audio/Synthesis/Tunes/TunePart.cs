namespace Gloamcraft.Platform;

/// <summary>The notes of one instrument in a tune.</summary>
public sealed class TunePart
{
    public string name = "";

    public SoundInstrument? instrument;

    /// <summary>The loudness relative to the other parts in decibels.</summary>
    public float level;

    /// <summary>From -1 for left to 1 for right.</summary>
    public float pan;

    /// <summary>The name of an earlier part whose notes are also played by this one.</summary>
    public string like = "";

    /// <summary>The number of octaves by which the copied notes are higher.</summary>
    public int octave;

    /// <summary>
    /// The bars in which the other part's notes are copied, such as "5-12,37-44". If it is empty, all are copied.
    /// </summary>
    public string bars = "";

    /// <summary>The lowest note to which a number in <see cref="notes"/> can refer.</summary>
    public string from = "C3";

    /// <summary>
    /// Notes in bars. For example, "5: E4 . B4 A4 | G4 . . -" begins in bar 5. All steps of a bar have the same length. A step is
    /// a note, a dot that continues the previous note, or a hyphen for a rest.
    /// <list type="bullet">
    /// <item>"1-4,9-12: 1 3 2 3" repeats its bars to the end of each range.</item>
    /// <item>
    /// A number is a note of the chord, counted upwards from <see cref="from"/>. 0 is the bass note. If the chord changes while
    /// it is held, it changes too.
    /// </item>
    /// <item>
    /// B4_C5 are two notes in one step, B4+D5 are played together, B4! is louder, "B4," is quieter and B4' has half its length.
    /// </item>
    /// <item>The dynamics pp, p, mp, mf, f and ff apply until the end of the line.</item>
    /// </list>
    /// </summary>
    public string notes = "";
}
