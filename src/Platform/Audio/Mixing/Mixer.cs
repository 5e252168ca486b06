namespace Gloamcraft.Platform;

/// <summary>Mixes all playing sounds. The sound device asks for samples on a thread of its own.</summary>
internal sealed class Mixer
{
    private const int VoiceCount = 64;

    private readonly Voice[] voices = new Voice[VoiceCount];
    private Limiter limiter = new();
    private float presence = 1;

    public Mixer(int sampleRate)
    {
        SampleRate = sampleRate;
        for (var i = 0; i < voices.Length; i++)
            voices[i] = new Voice();
    }

    public int SampleRate { get; }

    /// <summary>Guards the voices; hold it for moments only.</summary>
    public object Gate { get; } = new();

    public ReadOnlySpan<Voice> Voices => voices;

    public bool Suspended { get; set; }

    /// <summary>Time waits for sounds that are not rendered yet, as it can where nobody listens.</summary>
    public bool WaitsForSounds { get; set; }

    /// <summary>A free voice. When there is none, the oldest that is no loop makes room for the next to ask.</summary>
    public Voice? Take()
    {
        Voice? oldest = null;
        foreach (var voice in voices)
        {
            if (!voice.IsPlaying)
                return voice;
            if (!voice.Cue!.Cue.loop && !voice.IsFadingOut && (oldest == null || voice.Order.Id < oldest.Order.Id))
                oldest = voice;
        }

        oldest?.FadeOut(0, SampleRate);
        return null;
    }

    /// <summary>Whoever listens from now on comes into the middle of things, and hears them rise.</summary>
    public void BeginAnew() => (presence, limiter) = (0, new Limiter());

    /// <summary>Fills the buffer with stereo samples.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        if (!Suspended || presence > 0)
            Advance(buffer, buffer.Length / 2);
        var step = (Suspended ? -1 : 1) / (Voice.Moment * SampleRate);
        for (var i = 0; i < buffer.Length && (Suspended || presence < 1); i += 2)
        {
            presence = Math.Clamp(presence + step, 0, 1);
            buffer[i] *= presence;
            buffer[i + 1] *= presence;
        }

        limiter.Apply(buffer);
    }

    /// <summary>Lets time pass where nobody listens.</summary>
    public void PassTime(float seconds)
    {
        if (!Suspended)
            Advance([], (int)(seconds * SampleRate));
    }

    private void Advance(Span<float> buffer, int frames)
    {
        lock (Gate)
        {
            foreach (var voice in voices)
            {
                if (voice.MayEnter(frames, SampleRate, WaitsForSounds))
                    AudioEngine.Tell(voice);
            }

            foreach (var voice in voices)
            {
                if (voice.IsPlaying)
                    voice.Play(buffer, frames, SampleRate);
            }
        }
    }
}
