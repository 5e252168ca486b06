namespace Gloamcraft.Platform;

/// <summary>Music that is described by a text file. Its parts share the same chords. <see cref="Score"/> parses it.</summary>
public sealed class Tune : SoundRecipe
{
    /// <summary>In beats per minute.</summary>
    public float tempo = 120;

    /// <summary>The number of beats in a bar.</summary>
    public int beats = 4;

    /// <summary>
    /// The chords of all bars, such as "Em | G . D/F# . | A7". All steps of a bar have the same length, and a dot repeats the
    /// previous chord.
    /// </summary>
    public string chords = "";

    /// <summary>In LUFS.</summary>
    public float loudness = -22;

    /// <summary>
    /// Another tune whose chords and parts are also played in this one. Because both are synchronised, one can replace the other
    /// at any bar.
    /// </summary>
    public Tune? over;

    /// <summary>The bars of the other tune that are used, such as "37-44,29-36". If it is empty, all are used.</summary>
    public string bars = "";

    /// <summary>The names of parts of the other tune that aren't played.</summary>
    public List<string> without = new();

    public List<TunePart> parts = new();

    private float seconds;

    public Tune() => loop = true;

    public override float Seconds => seconds > 0 ? seconds : seconds = new Score(this).Seconds;
}
