namespace Gloamcraft.Platform;

// How a cue gets a voice, or none.
public static partial class AudioEngine
{
    /// <summary>Half as loud at this distance from the listener.</summary>
    private const float HalfLoudnessDistance = 18f;

    /// <summary>So far to the side of the listener, a sound comes from that side alone.</summary>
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
            loaded.LastBegun = Clock.RealTime;
            Begin(voice, source, loaded, order, transposed);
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

    /// <summary>What plays on a bus for one at a time. Whatever waits there comes too late now.</summary>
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

    /// <summary>A tune that plays already, or is about to, does not begin again; nor does any other single loop.</summary>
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

    /// <summary>A cue neither starts twice in a moment nor has more voices than its limit.</summary>
    private static bool MayBegin(LoadedCue loaded)
    {
        var cue = loaded.Cue;
        if (Clock.RealTime - loaded.LastBegun < cue.pause)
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

    /// <summary>Loudness on both sides, from the bus and from where the emitter stands or stood last.</summary>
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
