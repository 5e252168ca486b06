/*
 * Opens a sound bank from the bytes of a bundle and makes its cues and events available by name.
 * Open reads the file "Bank", then the constructor merges it with its parts and has the cues
 * rendered in the background. After that the name tables are only read, and a lookup returns null
 * for an unknown name. Event and EventLike search separate tables, so a caller that accepts both
 * exact names and patterns has to ask both.
 */
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A loaded sound bank with its events by name, and its cues with their samples.</summary>
internal sealed class SoundBank
{
    private readonly Dictionary<string, SoundEvent> events = new(StringComparer.Ordinal);
    private readonly List<(string Pattern, SoundEvent Event)> patterns = [];
    private readonly Dictionary<string, LoadedCue> cues = new(StringComparer.Ordinal);

    /// <summary>
    /// Set by Unload and read by the rendering thread before each sound. Being volatile, the change
    /// becomes visible to that thread.
    /// </summary>
    private volatile bool isUnloaded;

    private SoundBank(uint id, string name, SoundBankFile file, Bundle bundle)
    {
        Id = id;
        Name = name;
        Add(file, bundle);
        // Has to follow Add, which fills the cues. The thread gets its own list of them, without
        // those that are rendered on demand.
        LoadedCue.PrepareSoon([.. cues.Values.Where(static cue => !cue.Cue.onDemand)], () => !isUnloaded);
    }

    public uint Id { get; }

    public string Name { get; }

    public List<SoundBus> Buses { get; } = [];

    public List<SoundWatch> Watches { get; } = [];

    public static SoundBank? Open(uint id, string name, byte[] bytes)
    {
        if (Bundle.Open(bytes) is not { } bundle)
            return null;
        if (bundle.Load<SoundBankFile>("Bank") is { } file)
            return new SoundBank(id, name, file, bundle);
        EngineLog.Error("A sound bank holds no file 'Bank'.");
        return null;
    }

    /// <summary>Also stops the rendering of sounds that weren't played yet.</summary>
    public void Unload() => isUnloaded = true;

    public LoadedCue? Cue(string name) => cues.GetValueOrDefault(name);

    /// <summary>Returns the event with exactly this name.</summary>
    public SoundEvent? Event(string name) => events.GetValueOrDefault(name);

    /// <summary>Returns the first event with a pattern that matches this name.</summary>
    public SoundEvent? EventLike(string name)
    {
        foreach (var (pattern, soundEvent) in patterns)
        {
            if (SoundNames.Matches(name, pattern))
                return soundEvent;
        }

        return null;
    }

    private void Add(SoundBankFile file, Bundle bundle)
    {
        Buses.AddRange(file.buses);
        Watches.AddRange(file.watches);
        foreach (var cue in file.sounds)
            cues.TryAdd(cue.name, new LoadedCue(cue, this, bundle));
        // An event with several names is entered once under each, and all entries share the same
        // object.
        foreach (var soundEvent in file.events)
        {
            foreach (var name in soundEvent.names)
                Add(name, soundEvent);
        }
        // Parts come last, and TryAdd keeps the first entry, so the bank's own cues and exact
        // event names win over those of its parts. Its patterns are likewise tried first. A part
        // in the bundle has priority over one in the content folder, and a missing part is only
        // logged.
        foreach (var path in file.parts)
        {
            if ((bundle.Load<SoundBankFile>(path) ?? Content.Load<SoundBankFile>(path)) is { } part)
                Add(part, bundle);
            else
                EngineLog.Error($"A sound bank lacks its part '{path}'.");
        }
    }

    private void Add(string name, SoundEvent soundEvent)
    {
        if (name.Contains('*'))
            patterns.Add((name, soundEvent));
        else
            events.TryAdd(name, soundEvent);
    }
}
