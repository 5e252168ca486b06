/*
 * Derives low, high and band outputs from two state values that Tune leaves untouched, so retuning
 * mid-sound continues without a reset; Tune must run before Next, because a scale of 0 yields only
 * silence.
 */
namespace Gloamcraft.Platform;

/// <summary>A two-pole filter whose frequency can change continuously.</summary>
internal struct StateFilter
{
    private float g, damping, scale;
    private float first, second;

    public void Tune(float frequency, float resonance)
    {
        frequency = Math.Clamp(frequency, 20, SoundRenderer.SampleRate * 0.45f);
        g = MathF.Tan(MathF.PI * frequency / SoundRenderer.SampleRate);
        damping = 1 / MathF.Max(resonance, 0.5f);
        scale = 1 / (1 + g * (g + damping));
    }

    public float Next(float input, SoundFilter kind)
    {
        var high = (input - (damping + g) * first - second) * scale;
        var band = g * high + first;
        var low = g * band + second;
        first = g * high + band;
        second = g * band + low;
        // Multiplying by damping gives the band output a gain of 1 at the tuned frequency,
        // whatever the resonance.
        return kind switch { SoundFilter.Low => low, SoundFilter.High => high, _ => band * damping };
    }
}
