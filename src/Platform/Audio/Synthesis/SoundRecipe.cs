namespace Gloamcraft.Platform;

/// <summary>
/// A sound that is described by a text file. It contains layers that are mixed, the amount of room echo and the loudness of the
/// result. <see cref="SoundRenderer"/> converts it to samples.
/// </summary>
public class SoundRecipe
{
    /// <summary>The length in seconds without the echo. A loop has exactly this length.</summary>
    public float length = 0.5f;

    /// <summary>The loudness of the room's echo from 0 to 1.</summary>
    public float room = 0.1f;

    /// <summary>The level of the loudest sample in decibels relative to full scale.</summary>
    public float peak = -6f;

    /// <summary>
    /// Whether the sound is repeated. The echo after its end is then added to its beginning, so that the transition can't be
    /// heard.
    /// </summary>
    public bool loop;

    public List<SoundLayer> layers = new();

    /// <summary>Melodies, whose notes have their own layers.</summary>
    public List<SoundPhrase> phrases = new();

    /// <summary>The approximate duration, which is available without rendering. It is exact for a loop.</summary>
    public virtual float Seconds => length;
}
