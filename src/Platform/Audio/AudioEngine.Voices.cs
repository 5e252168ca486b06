namespace Gloamcraft.Platform;

// Assigns voices to cues.
public static partial class AudioEngine
{
    /// <summary>The distance from the listener at which a sound has half its loudness.</summary>
    private const float HalfLoudnessDistance = 18f;

    /// <summary>The sideways distance from the listener at which a sound is only heard on one side.</summary>
    private const float FullPanDistance = 14f;

    private static void Play(SoundOrder order)
    {
        var loaded = FindCue(order.Cue, order.Bank);
        if (loaded?.CaseFor(values.State(order.Emitter, loaded.Cue.switchGroup)) is { } other)
            Play(FindCue(other.cue, order.Bank), order, other.pitch);
        else
            Play(loaded, order, 0);
    }

    private static void Play(LoadedCue? loaded, SoundOrder order, float transposed)
    {
        if (loaded == null)
            return;
        loaded.Bus ??= BusOf(loaded.Cue.bus);
        lock (mixer.Gate)
        {
            if (PlaysOn(loaded, order.Id) || !MayBegin(loaded) || mixer.Take() is not { } voice
                || loaded.Choose(values.State(order.Emitter, loaded.Cue.switchGroup), Random) is not { } source)
            {
                return;
            }

            source.PrepareSoon();
            Begin(voice, source, loaded, order, transposed);
            loaded.BeginPause(Random);
        }
    }

    private static void Begin(Voice voice, SoundSource source, LoadedCue loaded, SoundOrder order, float transposed)
    {
        var cue = loaded.Cue;
        var pitch = cue.pitch + transposed + (Random.NextSingle() * 2 - 1) * cue.pitchSpread;
        var isAlone = loaded.Bus is { alone: true };
        var before = isAlone || cue.entry != CueEntry.AtOnce ? FindMusic(isAlone) : null;
        voice.Begin(source, loaded, MathF.Pow(2, pitch / 12), MathF.Pow(10, (cue.level + (loaded.Bus?.level ?? 0)) / 20));
        voice.WaitFor(before, replaces: isAlone, (int)(order.Delay * mixer.SampleRate));
        voice.Order = order;
        voice.Placeless = order.Emitter is null || order.Emitter == placeless;
        Place(voice);
    }

    /// <summary>
    /// Returns the voice that is playing on an exclusive bus. Optionally stops voices that are still waiting there.
    /// </summary>
    private static Voice? FindMusic(bool forgetsWaiting)
    {
        Voice? playing = null;
        foreach (var voice in mixer.Voices)
        {
            if (!voice.IsPlaying || voice.IsFadingOut || voice.Cue!.Bus is not { alone: true })
                continue;
            if (voice.IsWaiting && voice.Cue.Cue.loop)
            {
                if (forgetsWaiting)
                    voice.Stop();
            }
            else if (playing == null || voice.Order.Id > playing.Order.Id)
            {
                playing = voice;
            }
        }

        return playing;
    }

    /// <summary>
    /// Returns whether the cue is already playing or waiting and must not start again. This is the case for music and for loops
    /// with a limit of one voice.
    /// </summary>
    private static bool PlaysOn(LoadedCue loaded, uint id)
    {
        var isAlone = loaded.Bus is { alone: true };
        if (!loaded.Cue.loop || !(isAlone || loaded.Cue.limit == 1))
            return false;
        Voice? same = null;
        foreach (var voice in mixer.Voices)
        {
            if (voice.Cue == loaded && !voice.IsFadingOut)
                same = voice;
        }

        if (same == null)
            return false;
        same.Order = same.Order with { Id = id };
        if (isAlone && !same.IsWaiting)
            FindMusic(forgetsWaiting: true);
        return true;
    }

    /// <summary>
    /// Returns whether the cue may start. That depends on the time since its last start and on its maximum number of voices.
    /// </summary>
    private static bool MayBegin(LoadedCue loaded)
    {
        var cue = loaded.Cue;
        if (Clock.RealTime < loaded.PauseEnd)
            return false;
        if (cue.limit <= 0)
            return true;
        var count = 0;
        Voice? oldest = null;
        foreach (var voice in mixer.Voices)
        {
            if (voice.Cue != loaded || voice.IsFadingOut)
                continue;
            count++;
            if (oldest == null || voice.Order.Id < oldest.Order.Id)
                oldest = voice;
        }

        if (count < cue.limit)
            return true;
        if (cue.full == FullCue.DropNew)
            return false;
        oldest!.FadeOut(0, mixer.SampleRate);
        return true;
    }

    /// <summary>
    /// Sets the loudness of both channels by the volume of the bus and the position of the emitter. If the emitter was destroyed,
    /// its last position is used.
    /// </summary>
    private static void Place(Voice voice)
    {
        var gain = voice.Gain * (values.Parameter(null, "master") ?? 1);
        if (voice.Cue!.Bus is { parameter: not "" } bus)
            gain *= values.Parameter(voice.Order.Emitter, bus.parameter) ?? 1;
        if (voice.Placeless || AudioListener.Current is not { } listener)
        {
            voice.Left = voice.Right = gain;
            return;
        }

        if (voice.Order.Emitter.Alive())
            voice.Place = voice.Order.Emitter.Transform.Position;
        var offset = listener.Transform.InverseTransformPoint(voice.Place);
        gain /= 1 + offset.Length / HalfLoudnessDistance;
        var pan = Math.Clamp(offset.x / FullPanDistance, -1, 1);
        voice.Left = gain * MathF.Min(1, 1 - pan);
        voice.Right = gain * MathF.Min(1, 1 + pan);
    }
}
