namespace Gloamcraft.Platform;

/// <summary>
/// A sound as a text file: layers that are mixed, a share of the common room, and the loudness of the result.
/// <see cref="SoundRenderer"/> turns it into samples.
/// </summary>
public class SoundRecipe
{
    /// <summary>Length in seconds, without the tail that the room adds. A loop has exactly this length.</summary>
    public float length = 0.5f;

    /// <summary>How much of the common room is heard, 0 to 1.</summary>
    public float room = 0.1f;

    /// <summary>The loudest sample of the finished sound, in decibels below full scale.</summary>
    public float peak = -6f;

    /// <summary>Played round and round: the tail is folded back into the beginning, so that the seam is not heard.</summary>
    public bool loop;

    public List<SoundLayer> layers = new();

    /// <summary>Melodies: notes played on layers of their own.</summary>
    public List<SoundPhrase> phrases = new();

    /// <summary>How long it will sound, known without rendering it; exact for a loop.</summary>
    public virtual float Seconds => length;
}
