namespace Gloamcraft.Platform;

/// <summary>
/// The layers that are played for each note of a part. The pitch of a layer is a factor for the pitch of the note.
/// </summary>
public sealed class SoundInstrument
{
    /// <summary>
    /// The time in seconds in which a note fades out after its end. If it is 0, the instrument is struck and sounds until it
    /// fades by itself.
    /// </summary>
    public float release;

    public List<SoundLayer> layers = new();

    internal bool IsStruck => release <= 0;
}
