namespace Gloamcraft.Platform;

/// <summary>
/// A sequence of notes that are all played with the same layers. The pitch of a layer is a factor for the pitch of the note.
/// </summary>
public sealed class SoundPhrase
{
    /// <summary>
    /// Beats and notes, such as "0 D3, 1.5 F#3, 2 A3+D4". A note consists of a letter, optionally # or b, and an octave.
    /// </summary>
    public string notes = "";

    /// <summary>In beats per minute.</summary>
    public float tempo = 90;

    /// <summary>The loudness relative to the other phrases and layers in decibels.</summary>
    public float level;

    public List<SoundLayer> layers = new();
}
