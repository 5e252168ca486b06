using System.Threading.Tasks;

namespace Gloamcraft.Platform;

public static partial class AudioEngine
{
    /// <summary>Half as loud at this distance from the listener.</summary>
    private const float HalfLoudnessDistance = 18f;

    /// <summary>So far to the side of the listener, a sound comes from that side alone.</summary>
    private const float FullPanDistance = 14f;

    private static SceneObject? placeless;

    /// <summary>Sounds of this emitter have no place, like those without one.</summary>
    public static void SetPlaceless(SceneObject emitter) => placeless = emitter;

    /// <summary>The id of what now plays; 0 when no loaded bank knows the event, which is logged once.</summary>
    public static uint Post(string eventName, SceneObject? emitter)
    {
        if (!IsRunning || !FindEvent(eventName, out var soundEvent, out var bank))
            return 0;
        foreach (var name in soundEvent.stop)
            StopVoices(name, emitter == placeless ? null : emitter);
        if (soundEvent.parameter != "")
            SetParameter(soundEvent.parameter, soundEvent.value, null);
        if (soundEvent.switchGroup != "")
            SetSwitch(soundEvent.switchGroup, soundEvent.state, null);

        var id = ++lastPlayingId;
        foreach (var name in soundEvent.play)
            Play(FindCue(name, bank), bank, emitter, id);
        return id;
    }

    /// <summary>All sounds of the emitter; without one, every sound.</summary>
    public static void StopAll(SceneObject? emitter) => StopVoices(null, emitter);

    public static bool IsPlaying(uint playingId)
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && voice.PlayingId == playingId)
                    return true;
            }
        }

        return false;
    }

    private static bool FindEvent(string name, out SoundEvent soundEvent, out SoundBank bank)
    {
        // The bank that came last may replace events of the ones before.
        for (var i = Banks.Count - 1; i >= 0; i--)
        {
            if (Banks[i].Event(name) is { } found)
            {
                (soundEvent, bank) = (found, Banks[i]);
                return true;
            }
        }

        if (Banks.Count > 0)
            MissingContent.Report("sound", name);
        (soundEvent, bank) = (null!, null!);
        return false;
    }

    private static LoadedCue? FindCue(string name, SoundBank first)
    {
        var cue = first.Cue(name);
        for (var i = 0; cue == null && i < Banks.Count; i++)
            cue = Banks[i].Cue(name);
        if (cue == null)
            Host.LogError($"No loaded sound bank has the sound '{name}'.");
        return cue;
    }

    private static void Play(LoadedCue? loaded, SoundBank bank, SceneObject? emitter, uint id)
    {
        if (loaded?.CaseFor(values.State(emitter, loaded.Cue.switchGroup)) is { } other)
            Play(FindCue(other.cue, bank), emitter, id, other.pitch);
        else
            Play(loaded, emitter, id, 0);
    }

    private static void Play(LoadedCue? loaded, SceneObject? emitter, uint id, float transposed)
    {
        if (loaded?.Choose(values.State(emitter, loaded.Cue.switchGroup), Random) is not { } sound)
            return;
        var cue = loaded.Cue;
        loaded.Bus ??= BusOf(cue.bus);
        var pitch = cue.pitch + transposed + (Random.NextSingle() * 2 - 1) * cue.pitchSpread;
        // Whoever is waited for goes before the rest of its bank.
        if (!sound.IsValueCreated && !Host.Options.IsMute)
            RenderSoon(sound);
        lock (mixer.Gate)
        {
            KeepLimit(loaded);
            if (mixer.Take() is not { } voice)
                return;
            voice.Begin(sound, loaded, MathF.Pow(2, pitch / 12), MathF.Pow(10, (cue.level + (loaded.Bus?.level ?? 0)) / 20));
            voice.PlayingId = id;
            voice.Emitter = emitter;
            voice.Placeless = emitter is null || emitter == placeless;
            Place(voice);
        }
    }

    private static void RenderSoon(Lazy<SoundData?> sound) => Task.Run(() => sound.Value);

    private static void KeepLimit(LoadedCue cue)
    {
        if (cue.Cue.limit <= 0)
            return;
        var count = 0;
        Voice? oldest = null;
        foreach (var voice in mixer.Voices)
        {
            if (voice.Cue != cue)
                continue;
            count++;
            if (oldest == null || voice.PlayingId < oldest.PlayingId)
                oldest = voice;
        }

        if (count >= cue.Cue.limit)
            oldest!.Stop();
    }

    /// <summary>Lets the voices of a cue and an emitter die away; null stands for any.</summary>
    private static void StopVoices(string? cue, SceneObject? emitter)
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && (cue == null || voice.Cue!.Cue.name == cue)
                    && (emitter == null || voice.Emitter == emitter))
                {
                    voice.FadeOut(voice.Cue!.Cue.fadeOut, mixer.SampleRate);
                }
            }
        }
    }

    private static void StopWhere(Predicate<Voice> which)
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
            {
                if (voice.IsPlaying && which(voice))
                    voice.Stop();
            }
        }
    }

    /// <summary>Loudness on both sides, from the bus and from where the emitter stands or stood last.</summary>
    private static void Place(Voice voice)
    {
        var gain = voice.Gain * (values.Parameter(null, "master") ?? 1);
        if (voice.Cue!.Bus is { parameter: not "" } bus)
            gain *= values.Parameter(voice.Emitter, bus.parameter) ?? 1;
        if (voice.Placeless || AudioListener.Current is not { } listener)
        {
            voice.Left = voice.Right = gain;
            return;
        }

        if (voice.Emitter.Alive())
            voice.Place = voice.Emitter.Transform.Position;
        var offset = listener.Transform.InverseTransformPoint(voice.Place);
        gain /= 1 + offset.Length / HalfLoudnessDistance;
        var pan = Math.Clamp(offset.x / FullPanDistance, -1, 1);
        voice.Left = gain * MathF.Min(1, 1 - pan);
        voice.Right = gain * MathF.Min(1, 1 + pan);
    }
}
