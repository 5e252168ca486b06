namespace Gloamcraft.Platform;

/// <summary>Music as a text file: parts that play over common chords. <see cref="Score"/> reads it.</summary>
public sealed class Tune : SoundRecipe
{
    /// <summary>Beats a minute.</summary>
    public float tempo = 120;

    /// <summary>Beats in a bar.</summary>
    public int beats = 4;

    /// <summary>
    /// The chords of all bars, such as "Em | G . D/F# . | A7". Those of a bar share it evenly; a . holds the one before.
    /// </summary>
    public string chords = "";

    /// <summary>In LUFS.</summary>
    public float loudness = -22;

    /// <summary>A tune whose chords and parts are heard here too, so that this one can take over from it on any bar.</summary>
    public Tune? over;

    /// <summary>The bars of that tune which are meant, such as "37-44,29-36"; none stands for all.</summary>
    public string bars = "";

    /// <summary>Names of its parts that are silent here.</summary>
    public List<string> without = new();

    public List<TunePart> parts = new();

    private float seconds;

    public Tune() => loop = true;

    public override float Seconds => seconds > 0 ? seconds : seconds = new Score(this).Seconds;
}
