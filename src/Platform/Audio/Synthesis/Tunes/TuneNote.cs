namespace Gloamcraft.Platform;

/// <summary>A note of a tune. Times are in beats from the start, and the level is in decibels. The key of A4 is 69.</summary>
public readonly record struct TuneNote(float Beat, float Length, int Key, float Level)
{
    public float End => Beat + Length;
}
