namespace Gloamcraft.Platform;

/// <summary>
/// What the file "Bank" of a sound bank says: its buses, its sounds, and the events that play them. A bank is a zip of that
/// file and its sounds; sounds that it lacks come from the content folder.
/// </summary>
public sealed class SoundBankFile
{
    /// <summary>Resource paths of other such files, whose content belongs to this bank too.</summary>
    public List<string> parts = new();

    public List<SoundBus> buses = new();
    public List<SoundCue> sounds = new();
    public List<SoundEvent> events = new();
    public List<SoundWatch> watches = new();
}

/// <summary>A group of sounds with a common volume.</summary>
public sealed class SoundBus
{
    public string name = "";

    /// <summary>The parameter that holds its volume, 0 to 1.</summary>
    public string parameter = "";

    /// <summary>In decibels.</summary>
    public float level;

    /// <summary>One loop at a time: a new one takes the place of the last, and comes after a fanfare.</summary>
    public bool alone;
}

/// <summary>How a cue chooses among its sounds.</summary>
public enum CueMode
{
    /// <summary>Another one than the last time.</summary>
    Random,

    /// <summary>One after the other.</summary>
    Sequence,

    /// <summary>The one whose name ends in the state of <see cref="SoundCue.switchGroup"/>, else the first.</summary>
    Switch,
}

/// <summary>When a loop comes in while another piece of music plays.</summary>
public enum CueEntry
{
    AtOnce,

    /// <summary>With its first note, on the next bar of the other.</summary>
    OnBar,

    /// <summary>On the next bar, and there it goes on where the other is. Both have bars of the same length.</summary>
    InStep,
}

/// <summary>What a cue does with more voices than its limit.</summary>
public enum FullCue
{
    FadeOldest,
    DropNew,
}

/// <summary>Something that events play: one sound, or several to choose from.</summary>
public sealed class SoundCue
{
    public string name = "";

    /// <summary>Resource paths of recipes or recorded sounds.</summary>
    public List<string> files = new();

    public CueMode mode;
    public string switchGroup = "";

    /// <summary>Other cues that stand in for this one while the emitter's switch is in one of their states.</summary>
    public List<SoundCase> cases = new();

    public string bus = "";
    public bool loop;

    /// <summary>In decibels.</summary>
    public float level;

    /// <summary>In semitones.</summary>
    public float pitch;

    /// <summary>The pitch wavers by up to this many semitones from one time to the next.</summary>
    public float pitchSpread;

    /// <summary>Seconds in which it dies away when it is stopped.</summary>
    public float fadeOut = 0.05f;

    /// <summary>So many sound at once; 0 is no limit.</summary>
    public int limit = 4;

    public FullCue full;

    /// <summary>Seconds before it may begin again.</summary>
    public float pause = 0.05f;

    /// <summary>Seconds in which it rises when it begins.</summary>
    public float fadeIn;

    /// <summary>Seconds of one bar; 0 for what has no beat.</summary>
    public float bar;

    public CueEntry entry;

    /// <summary>Rendered only while the latest event with <see cref="SoundEvent.prepare"/> names it.</summary>
    public bool onDemand;
}

/// <summary>The cue for some states of a switch.</summary>
public sealed class SoundCase
{
    public List<string> states = new();
    public string cue = "";

    /// <summary>In semitones, added to the cue's own.</summary>
    public float pitch;
}

/// <summary>What happens when one of these names is posted.</summary>
public sealed class SoundEvent
{
    /// <summary>
    /// Names; a * stands for any characters. Names without one go first, in whatever bank they are; among the others, the order
    /// of the file decides.
    /// </summary>
    public List<string> names = new();

    /// <summary>Cues to stop, before the others begin.</summary>
    public List<string> stop = new();

    /// <summary>Cues to play.</summary>
    public List<string> play = new();

    /// <summary>Seconds until they begin.</summary>
    public float delay;

    /// <summary>Cues that will be played soon.</summary>
    public List<string> prepare = new();

    /// <summary>A parameter to set, with its value.</summary>
    public string parameter = "";

    public float value;

    /// <summary>A switch to set, with its state.</summary>
    public string switchGroup = "";

    public string state = "";
}

/// <summary>Posts an event when a parameter falls below a value. It can do so again once the parameter has risen.</summary>
public sealed class SoundWatch
{
    public string parameter = "";
    public float below;
    public string post = "";
}
