namespace Gloamcraft.Platform;

/// <summary>Mixes all playing sounds. The sound device calls it on its own thread.</summary>
internal sealed class Mixer
{
    private const int VoiceCount = 64;

    private readonly Voice[] voices = new Voice[VoiceCount];
    private Limiter limiter = new();
    private float fadeIn = 1;

    public Mixer(int sampleRate)
    {
        SampleRate = sampleRate;
        for (var i = 0; i < voices.Length; i++)
            voices[i] = new Voice();
    }

    public int SampleRate { get; }

    /// <summary>The lock that protects the voices. It must only be held for a short time.</summary>
    public object Gate { get; } = new();

    public ReadOnlySpan<Voice> Voices => voices;

    public bool Suspended { get; set; }

    /// <summary>
    /// Whether the mixer waits for sounds that aren't rendered yet. This is only possible without a sound device.
    /// </summary>
    public bool WaitsForSounds { get; set; }

    /// <summary>
    /// Returns a free voice. If there is none, it returns null and stops the oldest voice that isn't a loop, so that a later call
    /// succeeds.
    /// </summary>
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

    /// <summary>Fades in from silence, because a new listener starts while sounds are playing.</summary>
    public void BeginAnew()
    {
        fadeIn = 0;
        limiter = new Limiter();
    }

    /// <summary>Fills the buffer with stereo samples.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        if (!Suspended || fadeIn > 0)
            Advance(buffer, buffer.Length / 2);
        var step = (Suspended ? -1 : 1) / (Voice.Moment * SampleRate);
        for (var i = 0; i < buffer.Length && (Suspended || fadeIn < 1); i += 2)
        {
            fadeIn = Math.Clamp(fadeIn + step, 0, 1);
            buffer[i] *= fadeIn;
            buffer[i + 1] *= fadeIn;
        }

        limiter.Apply(buffer);
    }

    /// <summary>Advances all sounds without mixing them. It is used when nobody listens.</summary>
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
                    AudioEngine.ReportHeard(voice);
            }

            foreach (var voice in voices)
            {
                if (voice.IsPlaying)
                    voice.Play(buffer, frames, SampleRate);
            }
        }
    }
}
