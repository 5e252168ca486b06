namespace Gloamcraft.Platform;

/// <summary>One voice of a recipe: a wave or noise with its pitch, filter and envelope.</summary>
public sealed class SoundLayer
{
    public SoundWave wave = SoundWave.Sine;

    /// <summary>Pitch in hertz over the seconds of the layer.</summary>
    public AnimationCurve pitch = AnimationCurve.Parse("0 440");

    /// <summary>Loudness, 0 to 1, over the seconds of the layer; it also sets its length.</summary>
    public AnimationCurve envelope = AnimationCurve.Parse("0 0, 0.003 1, 0.3 0");

    /// <summary>Pitches sounding together, as multiples of the first; each is weaker and shorter than the one before.</summary>
    public List<float> partials = new();

    /// <summary>Loudness beside the other layers, in decibels.</summary>
    public float level;

    public SoundFilter filter;

    /// <summary>The filter's frequency in hertz over the seconds of the layer.</summary>
    public AnimationCurve cutoff = AnimationCurve.Parse("0 1000");

    /// <summary>
    /// How far the filter follows the note that is played: 0 not at all, 1 as far as the pitch. A4 has the cutoff as written.
    /// </summary>
    public float follow;

    /// <summary>How sharply the filter stands out at its frequency, from 0.5 up.</summary>
    public float resonance = 0.7f;

    /// <summary>Shapes the wave like a mouth does.</summary>
    public Vowel vowel;

    /// <summary>Wavering of the pitch, in semitones, a little over five times a second.</summary>
    public float vibrato;

    /// <summary>Seconds in which the wavering sets in.</summary>
    public float vibratoDelay;

    /// <summary>When the layer begins, in seconds.</summary>
    public float start;

    /// <summary>-1 is left, 1 is right.</summary>
    public float pan;
}
