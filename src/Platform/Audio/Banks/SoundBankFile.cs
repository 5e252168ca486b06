namespace Gloamcraft.Platform;

/// <summary>
/// The content of a sound bank's file "Bank": its buses, its sounds and the events that play them. A bank is a zip archive with
/// this file and its sounds. Sounds that are missing in the archive are read from the content folder.
/// </summary>
public sealed class SoundBankFile
{
    /// <summary>Resource paths of other files of this type, whose content is added to this bank.</summary>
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

    /// <summary>The parameter that contains the bus's volume from 0 to 1.</summary>
    public string parameter = "";

    /// <summary>In decibels.</summary>
    public float level;

    /// <summary>
    /// Whether only one loop can play on this bus. A new loop replaces the current one, and waits for the end of a sound that
    /// isn't a loop.
    /// </summary>
    public bool alone;
}

/// <summary>Says how a cue selects one of its sounds.</summary>
public enum CueMode
{
    /// <summary>A random sound that differs from the last one.</summary>
    Random,

    /// <summary>One after the other.</summary>
    Sequence,

    /// <summary>The sound whose name ends with the state of <see cref="SoundCue.switchGroup"/>, or else the first one.</summary>
    Switch,
}

/// <summary>Says when a loop starts while other music is playing.</summary>
public enum CueEntry
{
    AtOnce,

    /// <summary>At the next bar of the other music, with its own beginning.</summary>
    OnBar,

    /// <summary>At the next bar of the other music, and at the same position. Both need bars of the same length.</summary>
    InStep,
}

/// <summary>Says what happens when a cue has reached its maximum number of voices.</summary>
public enum FullCue
{
    FadeOldest,
    DropNew,
}

/// <summary>A sound that events can play, or several from which one is selected.</summary>
public sealed class SoundCue
{
    public string name = "";

    /// <summary>Resource paths of recipes or recorded sounds.</summary>
    public List<string> files = new();

    public CueMode mode;
    public string switchGroup = "";

    /// <summary>Other cues that replace this one while the emitter's switch is in certain states.</summary>
    public List<SoundCase> cases = new();

    public string bus = "";
    public bool loop;

    /// <summary>In decibels.</summary>
    public float level;

    /// <summary>In semitones.</summary>
    public float pitch;

    /// <summary>The maximum random change of the pitch at each start, in semitones.</summary>
    public float pitchSpread;

    /// <summary>The duration of the fade when the cue is stopped, in seconds.</summary>
    public float fadeOut = 0.05f;

    /// <summary>The maximum number of voices. 0 means that there is no limit.</summary>
    public int limit = 4;

    public FullCue full;

    /// <summary>The minimum time between two starts, in seconds.</summary>
    public float pause = 0.05f;

    /// <summary>The maximum random extension of the pause, in seconds.</summary>
    public float pauseSpread;

    /// <summary>The duration of the fade at the start, in seconds.</summary>
    public float fadeIn;

    /// <summary>The length of a bar in seconds. 0 means that the sound has no rhythm.</summary>
    public float bar;

    public CueEntry entry;

    /// <summary>
    /// Whether the cue is only rendered while it is in the <see cref="SoundEvent.prepare"/> list of the latest event that has
    /// one.
    /// </summary>
    public bool onDemand;
}

/// <summary>The cue for certain states of a switch.</summary>
public sealed class SoundCase
{
    public List<string> states = new();
    public string cue = "";

    /// <summary>Added to the pitch of the cue, in semitones.</summary>
    public float pitch;
}

/// <summary>The actions for one or more event names.</summary>
public sealed class SoundEvent
{
    /// <summary>
    /// The names of the event. A * stands for any characters. Names without a * have priority in all banks. Among patterns, the
    /// first one in the file is used.
    /// </summary>
    public List<string> names = new();

    /// <summary>Cues that are stopped before others start.</summary>
    public List<string> stop = new();

    /// <summary>Cues that are started.</summary>
    public List<string> play = new();

    /// <summary>The delay before they start, in seconds.</summary>
    public float delay;

    /// <summary>Cues that will soon be needed.</summary>
    public List<string> prepare = new();

    /// <summary>The parameter that is set to <see cref="value"/>.</summary>
    public string parameter = "";

    public float value;

    /// <summary>The switch that is set to <see cref="state"/>.</summary>
    public string switchGroup = "";

    public string state = "";
}

/// <summary>
/// Posts an event when a parameter falls below a value, and another when it has risen again.
/// </summary>
public sealed class SoundWatch
{
    public string parameter = "";
    public float below;
    public string post = "";

    /// <summary>The event for the way back. If it is empty, there is none.</summary>
    public string postAbove = "";
}
