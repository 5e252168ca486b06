namespace Gloamcraft.Platform;

/// <summary>A sound that is playing. The mixer has a fixed number of voices, and all fields are protected by its lock.</summary>
internal sealed partial class Voice
{
    /// <summary>The duration in seconds of the shortest fade that doesn't cause a click.</summary>
    public const float Moment = 0.008f;

    public SoundSource? Source;
    public LoadedCue? Cue;

    public SoundOrder Order;
    public bool Placeless;
    public Vector3 Place;
    public float Gain;

    /// <summary>The target volumes of both channels. The actual volumes change gradually to avoid clicks.</summary>
    public float Left, Right;

    private SoundData? sound;
    private double at;
    private float speed;
    private float left, right;
    private float fade, fadeStep;

    public bool IsPlaying => Source != null;

    public bool IsFadingOut => fadeStep < 0;

    /// <param name="speed">The playback speed, where 1 is the original speed.</param>
    public void Begin(SoundSource source, LoadedCue cue, float speed, float gain)
    {
        Source = source;
        Cue = cue;
        Gain = gain;
        this.speed = speed;
        sound = null;
        fadeStep = 0;
        left = right = -1;
        WaitFor(null, false, 0);
    }

    /// <summary>A voice that hasn't started is stopped immediately.</summary>
    public void FadeOut(float seconds, int sampleRate)
    {
        if (IsWaiting)
            Stop();
        else
            fadeStep = MathF.Min(fadeStep, -1 / (MathF.Max(seconds, Moment) * sampleRate));
    }

    /// <summary>Adds the next samples to the buffer. If the buffer is empty, only the time advances.</summary>
    public void Play(Span<float> buffer, int frames, int sampleRate)
    {
        if (IsWaiting)
            return;
        if (left < 0)
        {
            left = Left;
            right = Right;
        }
        var step = (double)speed * sound!.SampleRate / sampleRate;
        if (buffer.IsEmpty)
            Pass(frames - firstFrame, step);
        else
            Add(buffer, frames, step);
        firstFrame = 0;
    }

    public void Stop()
    {
        // A sound that was never heard must not prevent the next one.
        if (IsWaiting)
            Cue?.EndPause();
        Source = null;
        Cue = null;
        Order = default;
        sound = null;
        predecessor = null;
        soundNumber++;
    }

    private void Pass(int frames, double step)
    {
        fade = MathF.Min(1, fade + fadeStep * frames);
        at += step * frames;
        if (fade <= 0 || (at >= sound!.FrameCount && !Cue!.Cue.loop))
            Stop();
        else
            at %= sound!.FrameCount;
    }

    private void Add(Span<float> buffer, int frames, double step)
    {
        var samples = sound!.Halves;
        var end = sound.FrameCount;
        var loops = Cue!.Cue.loop;
        for (var i = firstFrame; i < frames; i++)
        {
            if (at >= end)
            {
                if (!loops)
                {
                    Stop();
                    return;
                }

                at -= end;
            }

            fade = MathF.Min(1, fade + fadeStep);
            if (fade <= 0)
            {
                Stop();
                return;
            }

            AddFrame(buffer, i * 2, samples, end, loops);
            at += step;
        }
    }

    private void AddFrame(Span<float> buffer, int index, Half[] samples, int end, bool loops)
    {
        const float Follow = 0.002f;
        left += (Left - left) * Follow;
        right += (Right - right) * Follow;
        var here = (int)at;
        var next = here + 1 < end ? here + 1 : loops ? 0 : here;
        var part = (float)(at - here);
        buffer[index] += float.Lerp((float)samples[here * 2], (float)samples[next * 2], part) * left * fade;
        buffer[index + 1] += float.Lerp((float)samples[here * 2 + 1], (float)samples[next * 2 + 1], part) * right * fade;
    }
}
