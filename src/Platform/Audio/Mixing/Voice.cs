namespace Gloamcraft.Platform;

/// <summary>A sound that is playing. The mixer owns a fixed set of them; all fields are guarded by its lock.</summary>
internal sealed class Voice
{
    public Lazy<SoundData?>? Sound;
    public LoadedCue? Cue;
    public uint PlayingId;
    public SceneObject? Emitter;
    public bool Placeless;
    public Vector3 Place;
    public float Gain;

    /// <summary>Where left and right are heading; they follow smoothly, so that nothing clicks.</summary>
    public float Left, Right;

    private double at;
    private float speed;
    private float left, right;
    private float fade, fadeStep;

    public bool IsPlaying => Sound != null;

    /// <param name="speed">How much faster than recorded.</param>
    public void Begin(Lazy<SoundData?> sound, LoadedCue cue, float speed, float gain)
    {
        Sound = sound;
        Cue = cue;
        Gain = gain;
        this.speed = speed;
        at = 0;
        fade = 1;
        fadeStep = 0;
        left = right = -1;
    }

    public void FadeOut(float seconds, int sampleRate) =>
        fadeStep = MathF.Max(fadeStep, seconds <= 0 ? 1 : 1 / (seconds * sampleRate));

    /// <summary>Adds its next samples; without a buffer time passes in silence.</summary>
    public void Play(Span<float> buffer, int frames, int sampleRate)
    {
        if (!Sound!.IsValueCreated)
        {
            if (fadeStep > 0)
                Stop();
            return;
        }

        if (Sound.Value is not { } sound)
        {
            Stop();
            return;
        }

        if (left < 0)
            (left, right) = (Left, Right);
        var samples = sound.Halves;
        var end = sound.FrameCount;
        var step = speed * sound.SampleRate / sampleRate;
        for (var i = 0; i < frames; i++)
        {
            if (at >= end)
            {
                if (!Cue!.Cue.loop)
                {
                    Stop();
                    return;
                }

                at -= end;
            }

            fade -= fadeStep;
            if (fade <= 0)
            {
                Stop();
                return;
            }

            if (!buffer.IsEmpty)
                Add(buffer, i * 2, samples, end);
            at += step;
        }
    }

    public void Stop()
    {
        Sound = null;
        Cue = null;
        Emitter = null;
    }

    private void Add(Span<float> buffer, int index, Half[] samples, int end)
    {
        const float Follow = 0.002f;
        left += (Left - left) * Follow;
        right += (Right - right) * Follow;
        var here = (int)at;
        var next = here + 1 < end ? here + 1 : Cue!.Cue.loop ? 0 : here;
        var part = (float)(at - here);
        buffer[index] += float.Lerp((float)samples[here * 2], (float)samples[next * 2], part) * left * fade;
        buffer[index + 1] += float.Lerp((float)samples[here * 2 + 1], (float)samples[next * 2 + 1], part) * right * fade;
    }
}
