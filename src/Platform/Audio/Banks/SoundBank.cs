using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>A loaded bank: its events by name, its cues with their samples.</summary>
internal sealed class SoundBank
{
    private readonly Dictionary<string, SoundEvent?> events = new(StringComparer.Ordinal);
    private readonly List<(string Pattern, SoundEvent Event)> patterns = [];
    private readonly Dictionary<string, LoadedCue> cues = new(StringComparer.Ordinal);

    private volatile bool isUnloaded;

    private SoundBank(uint id, SoundBankFile file, Bundle bundle)
    {
        Id = id;
        Add(file, bundle);
        if (!Host.Options.IsMute)
            new Thread(Prepare) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
    }

    public uint Id { get; }

    public List<SoundBus> Buses { get; } = [];

    public static SoundBank? Open(uint id, byte[] bytes)
    {
        if (Bundle.Open(bytes) is not { } bundle)
            return null;
        if (bundle.Load<SoundBankFile>("Bank") is { } file)
            return new SoundBank(id, file, bundle);
        Host.LogError("A sound bank holds no file 'Bank'.");
        return null;
    }

    /// <summary>Sounds that nobody has heard yet are not rendered any more.</summary>
    public void Unload() => isUnloaded = true;

    public LoadedCue? Cue(string name) => cues.GetValueOrDefault(name);

    public SoundEvent? Event(string name)
    {
        if (events.TryGetValue(name, out var found))
            return found;
        foreach (var (pattern, soundEvent) in patterns)
        {
            if (Matches(name, pattern))
            {
                found = soundEvent;
                break;
            }
        }

        events[name] = found;
        return found;
    }

    /// <summary>On one thread only: the rest of the program needs the others while it starts.</summary>
    private void Prepare()
    {
        foreach (var cue in cues.Values)
        {
            if (isUnloaded)
                return;
            cue.Prepare();
        }
    }

    private void Add(SoundBankFile file, Bundle bundle)
    {
        Buses.AddRange(file.buses);
        foreach (var cue in file.sounds)
            cues[cue.name] = new LoadedCue(cue, bundle);
        foreach (var soundEvent in file.events)
        {
            foreach (var name in soundEvent.names)
                Add(name, soundEvent);
        }
        foreach (var path in file.parts)
        {
            if ((bundle.Load<SoundBankFile>(path) ?? Content.Load<SoundBankFile>(path)) is { } part)
                Add(part, bundle);
            else
                Host.LogError($"A sound bank lacks its part '{path}'.");
        }
    }

    private void Add(string name, SoundEvent soundEvent)
    {
        if (name.Contains('*'))
            patterns.Add((name, soundEvent));
        else
            events[name] = soundEvent;
    }

    internal static bool Matches(ReadOnlySpan<char> name, ReadOnlySpan<char> pattern)
    {
        var star = pattern.IndexOf('*');
        if (star < 0)
            return name.SequenceEqual(pattern);
        if (!name.StartsWith(pattern[..star]))
            return false;
        for (var rest = name[star..]; ; rest = rest[1..])
        {
            if (Matches(rest, pattern[(star + 1)..]))
                return true;
            if (rest.IsEmpty)
                return false;
        }
    }
}
