namespace Gloamcraft.Platform;

/// <summary>A part of a recipe: a wave or noise with a pitch, a filter and an envelope.</summary>
public sealed class SoundLayer
{
    public SoundWave wave = SoundWave.Sine;

    /// <summary>The pitch in hertz over time in seconds.</summary>
    public AnimationCurve pitch = AnimationCurve.Parse("0 440");

    /// <summary>The loudness from 0 to 1 over time in seconds. Its last key is the end of the layer.</summary>
    public AnimationCurve envelope = AnimationCurve.Parse("0 0, 0.003 1, 0.3 0");

    /// <summary>Additional pitches as multiples of the first one. Each is weaker and shorter than the one before.</summary>
    public List<float> partials = new();

    /// <summary>The loudness relative to the other layers in decibels.</summary>
    public float level;

    public SoundFilter filter;

    /// <summary>The frequency of the filter in hertz over time in seconds.</summary>
    public AnimationCurve cutoff = AnimationCurve.Parse("0 1000");

    /// <summary>
    /// How much the filter's frequency follows the pitch of the note, from 0 for not at all to 1 for completely. A note A4 uses
    /// the cutoff as it is written.
    /// </summary>
    public float follow;

    /// <summary>The resonance of the filter, which is at least 0.5.</summary>
    public float resonance = 0.7f;

    /// <summary>Makes the layer sound like a sung vowel.</summary>
    public Vowel vowel;

    /// <summary>The depth of the vibrato in semitones. Its frequency is a little more than 5 Hz.</summary>
    public float vibrato;

    /// <summary>The time in seconds until the vibrato has its full depth.</summary>
    public float vibratoDelay;

    /// <summary>The start of the layer in seconds.</summary>
    public float start;

    /// <summary>From -1 for left to 1 for right.</summary>
    public float pan;
}
