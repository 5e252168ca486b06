namespace Gloamcraft.Platform;

// Lets tests and tools examine the sound output without a sound device.
public static partial class AudioEngine
{
    private static Action<ReadOnlySpan<float>>? listener;
    private static float[] listened = [];
    private static double pendingFrames;

    /// <summary>Raised when a sound begins. It runs on the mixing thread.</summary>
    public static event Action<HeardSound>? Heard;

    /// <summary>
    /// Passes the samples of every frame to the listener while no sound device plays them. In this mode, the mixer waits for
    /// sounds that aren't rendered yet. Null removes the listener.
    /// </summary>
    public static void Listen(Action<ReadOnlySpan<float>>? newListener)
    {
        listener = newListener;
        mixer.WaitsForSounds = newListener != null;
        mixer.BeginAnew();
    }

    /// <summary>The names of the music that can be heard. There are several only while one piece replaces another.</summary>
    public static IReadOnlyList<string> Music
    {
        get
        {
            var heard = new List<string>();
            lock (mixer.Gate)
            {
                foreach (var voice in mixer.Voices)
                {
                    if (voice.IsHeard && voice.Cue!.Bus is { alone: true })
                        heard.Add(voice.Source!.Path);
                }
            }

            return heard;
        }
    }

    internal static void ReportHeard(Voice voice) => Heard?.Invoke(new HeardSound(Clock.RealTime, voice.Order.Event,
        voice.Cue!.Cue.name, voice.Source!.Path, voice.Cue.Bank.Name, voice.Cue.Bus is { alone: true }));

    /// <summary>Mixes sound for the given time when there is no sound device.</summary>
    private static void PassTime(float seconds)
    {
        if (listener == null)
        {
            mixer.PassTime(seconds);
            return;
        }

        pendingFrames += seconds * mixer.SampleRate;
        var frames = (int)pendingFrames;
        pendingFrames -= frames;
        if (listened.Length < frames * 2)
            listened = new float[frames * 2];
        var samples = listened.AsSpan(0, frames * 2);
        mixer.Mix(samples);
        listener(samples);
    }
}
