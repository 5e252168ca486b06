namespace Gloamcraft.Platform;

/// <summary>Notes in a row, each played on the same layers. A layer's pitch counts as a multiple of the note's.</summary>
public sealed class SoundPhrase
{
    /// <summary>
    /// Beats and notes in turn, such as "0 D3, 1.5 F#3, 2 A3+D4". A note is a letter, perhaps # or b, and an octave.
    /// </summary>
    public string notes = "";

    /// <summary>Beats a minute.</summary>
    public float tempo = 90;

    /// <summary>Loudness beside the other phrases and layers, in decibels.</summary>
    public float level;

    public List<SoundLayer> layers = new();
}
