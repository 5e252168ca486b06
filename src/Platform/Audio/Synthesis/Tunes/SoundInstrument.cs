namespace Gloamcraft.Platform;

/// <summary>The layers that sound together for each note of a part. Their pitch counts as a multiple of the note's.</summary>
public sealed class SoundInstrument
{
    /// <summary>Seconds in which a note dies away once its time is over; 0 lets it ring.</summary>
    public float release;

    public List<SoundLayer> layers = new();
}
