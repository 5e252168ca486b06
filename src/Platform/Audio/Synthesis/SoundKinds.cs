namespace Gloamcraft.Platform;

/// <summary>The waveform of a layer.</summary>
public enum SoundWave
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,

    /// <summary>A plucked string.</summary>
    Pluck,
}

public enum SoundFilter
{
    None,
    Low,
    High,
    Band,
}

public enum Vowel
{
    None,
    A,
    E,
    I,
    O,
    U,
}
