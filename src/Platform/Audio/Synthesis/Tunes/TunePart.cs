namespace Gloamcraft.Platform;

/// <summary>What one instrument plays in a tune.</summary>
public sealed class TunePart
{
    public string name = "";

    public SoundInstrument? instrument;

    /// <summary>Loudness beside the other parts, in decibels.</summary>
    public float level;

    /// <summary>-1 is left, 1 is right.</summary>
    public float pan;

    /// <summary>The name of an earlier part whose notes it plays too.</summary>
    public string like = "";

    /// <summary>By how many octaves it is higher than that part.</summary>
    public int octave;

    /// <summary>In which bars it follows that part, such as "5-12,37-44"; none stands for all.</summary>
    public string bars = "";

    /// <summary>The lowest key that a number among the notes can mean.</summary>
    public string from = "C3";

    /// <summary>
    /// "5: E4 . B4 A4 | G4 . . -" begins in bar 5. The steps of a bar share it evenly: a note, . to hold it, or - for a rest.
    /// <list type="bullet">
    /// <item>"1-4,9-12: 1 3 2 3" repeats its bars to the end of each range.</item>
    /// <item>A number is a note of the chord, counted upwards from <see cref="from"/>; 0 is the bass.</item>
    /// <item>B4_C5 share a step, B4+D5 sound together, B4! is stressed and "B4," light.</item>
    /// <item>pp, p, mp, mf, f and ff hold until the line's end.</item>
    /// </list>
    /// </summary>
    public string notes = "";
}
