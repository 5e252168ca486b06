using System.Linq;

namespace Gloamcraft.Platform;

public static partial class AudioEngine
{
    private static readonly Dictionary<string, (SoundEvent Event, SoundBank Bank)?> KnownEvents = [];

    private static SceneObject? placeless;

    /// <summary>The cues that were named by the latest event with a prepare list.</summary>
    private static volatile List<string> prepared = [];

    /// <summary>Sets the emitter whose sounds are played without a position.</summary>
    public static void SetPlaceless(SceneObject emitter) => placeless = emitter;

    /// <summary>
    /// Returns the id of the started sounds, or 0 when no loaded bank contains the event. That is logged once per event.
    /// </summary>
    public static uint Post(string eventName, SceneObject? emitter)
    {
        if (!IsRunning || FindEvent(eventName) is not var (soundEvent, bank))
            return 0;
        foreach (var name in soundEvent.stop)
            StopVoices(name, emitter == placeless ? null : emitter);
        if (soundEvent.parameter != "")
            SetParameter(soundEvent.parameter, soundEvent.value, null);
        if (soundEvent.switchGroup != "")
            SetSwitch(soundEvent.switchGroup, soundEvent.state, null);
        if (soundEvent.prepare.Count > 0)
            Prepare(soundEvent.prepare);

        var id = ++lastPlayingId;
        foreach (var name in soundEvent.play)
            Play(new SoundOrder(eventName, name, bank, emitter, id, soundEvent.delay));
        return id;
    }

    /// <summary>Stops all sounds of the emitter, or all sounds if it is null.</summary>
    public static void StopAll(SceneObject? emitter) => StopVoices(null, emitter);

    public static bool IsPlaying(uint playingId)
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && voice.Order.Id == playingId)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Exact names have priority over patterns, even in a bank that was loaded later.</summary>
    private static (SoundEvent Event, SoundBank Bank)? FindEvent(string name)
    {
        if (!KnownEvents.TryGetValue(name, out var known))
        {
            known = FindEvent(bank => bank.Event(name)) ?? FindEvent(bank => bank.EventLike(name));
            KnownEvents[name] = known;
        }

        if (known == null && Banks.Count > 0)
            MissingContent.Report("sound", name);
        return known;
    }

    private static (SoundEvent Event, SoundBank Bank)? FindEvent(Func<SoundBank, SoundEvent?> find)
    {
        foreach (var bank in Banks)
        {
            if (find(bank) is { } found)
                return (found, bank);
        }

        return null;
    }

    private static LoadedCue? FindCue(string name, SoundBank first)
    {
        var cue = first.Cue(name);
        for (var i = 0; cue == null && i < Banks.Count; i++)
            cue = Banks[i].Cue(name);
        if (cue == null)
            EngineLog.Error($"No loaded sound bank has the sound '{name}'.");
        return cue;
    }

    /// <summary>Prepares the cues and releases the memory of those that are no longer needed.</summary>
    private static void Prepare(List<string> cues)
    {
        foreach (var cue in Loaded(prepared.Except(cues)))
        {
            if (cue.Cue.onDemand)
                cue.Forget();
        }
        prepared = cues;
        RenderPrepared();
    }

    /// <summary>Renders the prepared cues in the order of the list.</summary>
    private static void RenderPrepared()
    {
        var wanted = prepared;
        LoadedCue.PrepareSoon([.. Loaded(wanted)], () => prepared == wanted);
    }

    private static IEnumerable<LoadedCue> Loaded(IEnumerable<string> cues) =>
        from cue in cues from bank in Banks let loaded = bank.Cue(cue) where loaded != null select loaded;

    /// <summary>Fades out the voices of a cue and an emitter. Null stands for any.</summary>
    private static void StopVoices(string? cue, SceneObject? emitter)
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && (cue == null || voice.Cue!.Cue.name == cue || voice.Order.Cue == cue)
                    && (emitter == null || voice.Order.Emitter == emitter))
                {
                    voice.FadeOut(voice.Cue!.Cue.fadeOut, mixer.SampleRate);
                }
            }
        }
    }

    private static void Forget()
    {
        KnownEvents.Clear();
        prepared = [];
    }
}
