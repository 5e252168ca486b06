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

    /// <summary>
    /// The time in seconds after which the player takes a breath at the end of a phrase. After twice this time, the end of any
    /// bar is used. 0 means that the instrument needs no breath.
    /// </summary>
    public float breath;

    public List<SoundLayer> layers = new();

    internal bool IsStruck => release <= 0;
}
