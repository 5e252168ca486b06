namespace Gloamcraft.Platform;

/// <summary>A note of a tune. Times are in beats from its beginning; the key of A4 is 69; the level is in decibels.</summary>
public readonly record struct TuneNote(float Beat, float Length, int Key, float Level)
{
    public float End => Beat + Length;
}
