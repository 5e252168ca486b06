namespace Gloamcraft.Platform;

/// <summary>Mixes all playing sounds. The sound device asks for samples on a thread of its own.</summary>
internal sealed class Mixer
{
    private const int VoiceCount = 64;

    private readonly Voice[] voices = new Voice[VoiceCount];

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

    /// <summary>A free voice, else the one that began first and is no loop; null when all are loops.</summary>
    public Voice? Take()
    {
        Voice? oldest = null;
        foreach (var voice in voices)
        {
            if (!voice.IsPlaying)
                return voice;
            if (!voice.Cue!.Cue.loop && (oldest == null || voice.PlayingId < oldest.PlayingId))
                oldest = voice;
        }

        oldest?.Stop();
        return oldest;
    }

    /// <summary>Fills the buffer with stereo samples.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        Advance(buffer, buffer.Length / 2);
        // Loud moments are rounded off instead of cut.
        for (var i = 0; i < buffer.Length; i++)
        {
            if (MathF.Abs(buffer[i]) > 0.7f)
                buffer[i] = MathF.CopySign(0.7f + 0.3f * MathF.Tanh((MathF.Abs(buffer[i]) - 0.7f) / 0.3f), buffer[i]);
        }
    }

    /// <summary>Lets time pass where nobody listens.</summary>
    public void PassTime(float seconds) => Advance([], (int)(seconds * SampleRate));

    private void Advance(Span<float> buffer, int frames)
    {
        lock (Gate)
        {
            if (Suspended)
                return;
            foreach (var voice in voices)
            {
                if (voice.IsPlaying)
                    voice.Play(buffer, frames, SampleRate);
            }
        }
    }
}
