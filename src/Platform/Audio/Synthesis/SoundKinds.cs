namespace Gloamcraft.Platform;

/// <summary>What a layer of a sound starts from.</summary>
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
